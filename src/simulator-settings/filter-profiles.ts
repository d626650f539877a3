/*
 * Keeps the chosen filters in two stored settings and picks one by training mode: 'flop' and
 * 'postflop' share the first, the other modes the second. What was stored goes through
 * `readProfile` before it counts as a filter state.
 */
import { CATEGORIES } from '../core/spots'
import { jsonSetting, type Setting } from '../platform/setting'
import { readSeats, type SimulatorTrainingMode } from '../training/simulator-options'
import type { FilterState } from './filters'

/** Hands that start on the flop have fewer spots, so their filters are kept apart from the others. */
export const isStandalonePostflopMode = (mode: SimulatorTrainingMode): boolean => mode === 'flop' || mode === 'postflop'

type Profile = Setting<FilterState | undefined>

function readProfile(value: unknown): FilterState | undefined {
  const stored = value as Record<keyof FilterState, unknown>
  const yourPositions = readSeats(stored.yourPositions)
  const opponentPositions = readSeats(stored.opponentPositions)
  const actionSelection = CATEGORIES.find(category => category === stored.actionSelection)
  // All or nothing: one unreadable part discards the whole profile. An empty seat list is truthy
  // and passes, as it stands for any seat.
  if (!yourPositions || !opponentPositions || !actionSelection) return undefined
  return { yourPositions, opponentPositions, actionSelection }
}

const preflopLike: Profile = jsonSetting('simulatorPreflopLikeFilters', undefined, readProfile)
const standalonePostflop: Profile = jsonSetting('simulatorStandalonePostflopFilters', undefined, readProfile)

export const filterProfile = (mode: SimulatorTrainingMode): Profile =>
  isStandalonePostflopMode(mode) ? standalonePostflop : preflopLike
