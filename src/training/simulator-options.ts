import type { RngMode } from '../core/game.service'
import { STACK_DEPTHS } from '../core/range-families'
import { isSeatName, type PlayerCount, type SeatName } from '../core/seats'
import { CATEGORIES, type PreflopScenarioCategory } from '../core/spots'
import { choice, setting, type Setting } from '../platform/setting'

/** What a hand of the simulator is: whole, or the part that is trained. */
export type SimulatorTrainingMode = 'full-hand' | 'preflop' | 'flop' | 'postflop'

export const trainingModeOptions: readonly SimulatorTrainingMode[] = ['full-hand', 'preflop', 'flop', 'postflop']
export const modeOptions = ['practice', 'play'] as const
export const gameTypeOptions = ['cash', 'mtt'] as const
export const tableSizeOptions: readonly PlayerCount[] = [6, 8, 9]
export const simulatorModeOptions = ['simulated-play', 'assess-strength'] as const
export const rngOptions: readonly RngMode[] = ['Off', 'Low', 'High']

const numberFrom =
  <T extends number>(options: readonly T[]) =>
  (text: string): T | undefined =>
    options.find(option => option === parseInt(text, 10))

function parseSeats(text: string): SeatName[] | undefined {
  try {
    const seats: unknown = JSON.parse(text)
    return Array.isArray(seats) ? seats.filter((seat): seat is SeatName => isSeatName(String(seat))) : undefined
  } catch {
    return undefined
  }
}

const seats = (key: string): Setting<readonly SeatName[]> =>
  setting<readonly SeatName[]>(key, [], parseSeats, JSON.stringify)

/**
 * What the settings screen writes and the simulator reads, afresh for every hand. An undefined value means that the
 * device knows none: the simulator then stays with what the game service holds.
 */
export const simulatorSettings = {
  trainingMode: choice('simulatorTrainingMode', trainingModeOptions, 'full-hand'),
  mode: setting('simulatorMode', undefined, text => modeOptions.find(mode => mode === text)),
  gameType: setting('simulatorGameType', undefined, text => gameTypeOptions.find(type => type === text)),
  players: setting('numberOfPlayers', undefined, numberFrom(tableSizeOptions)),
  rangeFamily: setting<string | undefined>('preflopRange', undefined, text => text || undefined),
  stackSize: setting('simulatorStackSize', undefined, numberFrom(STACK_DEPTHS)),
  simulatorMode: choice('simulatorSimulatorMode', simulatorModeOptions, 'simulated-play'),
  action: choice<PreflopScenarioCategory>('simulatorAction', CATEGORIES, 'Any'),
  yourPositions: seats('simulatorYourPositions'),
  opponentPositions: seats('simulatorOpponentPositions'),
  endOnFlop: setting<boolean | undefined>('endOnFlop', undefined, text =>
    text === 'undefined' ? undefined : text === 'true',
  ),
  rng: setting('rng', undefined, text => rngOptions.find(mode => mode === text)),
}
