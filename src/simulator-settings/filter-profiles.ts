import { isSeatName, type SeatName } from '../core/seats'
import { CATEGORIES } from '../core/spots'
import { setting, type Setting } from '../platform/setting'
import type { SimulatorTrainingMode } from '../training/simulator-options'
import type { FilterState } from './filters'

/** Hands that start on the flop have fewer spots, so their filters are kept apart from the others. */
export const isStandalonePostflopMode = (mode: SimulatorTrainingMode): boolean => mode === 'flop' || mode === 'postflop'

const isSeatList = (value: unknown): value is unknown[] => Array.isArray(value)
const seatsIn = (list: unknown[]): SeatName[] => list.filter((seat): seat is SeatName => isSeatName(String(seat)))

function parseProfile(text: string): FilterState | undefined {
  try {
    const { yourPositions, opponentPositions, actionSelection } = JSON.parse(text)
    const category = CATEGORIES.find(known => known === actionSelection)
    if (!isSeatList(yourPositions) || !isSeatList(opponentPositions) || !category) return undefined
    return {
      yourPositions: seatsIn(yourPositions),
      opponentPositions: seatsIn(opponentPositions),
      actionSelection: category,
    }
  } catch {
    return undefined
  }
}

const profile = (key: string): Setting<FilterState | undefined> =>
  setting<FilterState | undefined>(key, undefined, parseProfile, JSON.stringify)

const preflopLike = profile('simulatorPreflopLikeFilters')
const standalonePostflop = profile('simulatorStandalonePostflopFilters')

export const filterProfile = (mode: SimulatorTrainingMode): Setting<FilterState | undefined> =>
  isStandalonePostflopMode(mode) ? standalonePostflop : preflopLike
