import type { SimulatorTrainingMode } from './simulator-options'
import type { GameSettings } from './trainer'

type Track = Pick<GameSettings, 'game' | 'leaderboard'>

const POSTFLOP: Track = { game: 'handreading', leaderboard: 'Postflop' }

/** Each way to train has its levels, its scores and its leaderboard. */
export const SIMULATOR_TRACKS: Readonly<Record<SimulatorTrainingMode, Track>> = {
  preflop: { game: 'preflop', leaderboard: 'Preflop' },
  'full-hand': { game: 'fullhand', leaderboard: 'Full Hand' },
  flop: POSTFLOP,
  postflop: POSTFLOP,
}
