import { setting } from '../platform/setting'

interface Level {
  /** Time for one question in ticks of 100 ms. */
  time: number
  /** Right answers that complete the level. */
  questions: number
  name: string
}

const LEVELS: readonly Level[] = [
  { time: 300, questions: 10, name: 'Beginner Bronze' },
  { time: 250, questions: 15, name: 'Beginner Silver' },
  { time: 200, questions: 20, name: 'Beginner Gold' },
  { time: 150, questions: 25, name: 'Intermediate Bronze' },
  { time: 100, questions: 50, name: 'Intermediate Silver' },
  { time: 100, questions: 75, name: 'Intermediate Gold' },
  { time: 70, questions: 100, name: 'Advanced Bronze' },
  { time: 70, questions: 200, name: 'Advanced Silver' },
  { time: 50, questions: 300, name: 'Advanced Gold' },
]
const LAST = LEVELS[LEVELS.length - 1]

export const HIGHEST_LEVEL = LEVELS.length

export const getTimeOnLevel = (level: number): number => (LEVELS[level - 1] ?? LAST).time
export const getNrOfQuestionsOnLevel = (level: number): number => (LEVELS[level - 1] ?? LAST).questions
export const getNameOfLevel = (level: number): string => (level >= 1 ? (LEVELS[level - 1] ?? LAST).name : 'Vesko Dral')

/** The six level tracks: the game service's field, the device key, and the place in the account's `levels`. */
export const LEVEL_TRACKS = [
  { field: 'levelPreflop', key: 'level_nr_preflop_trainer' },
  { field: 'levelPostflop', key: 'level_nr_hand_reading' },
  { field: 'levelHandRanking', key: 'level_nr_poker_hands' },
  { field: 'levelBestHand', key: 'level_nr_best_hand' },
  { field: 'levelOdds', key: 'level_nr_odds' },
  { field: 'levelFullHand', key: 'level_nr_full_hand' },
] as const

export type LevelField = (typeof LEVEL_TRACKS)[number]['field']

/** A stored level as a number from 1 to 9, whatever the text holds. */
export function readLevel(text: string | null): number {
  const level = parseInt(text ?? '', 10)
  return level >= 1 ? Math.min(level, HIGHEST_LEVEL) : 1
}

/** Levels were reached that the account doesn't know yet. Whoever reads the account's levels sends these first. */
export const levelsUnsent = setting(
  'levelsUnsent',
  false,
  text => text === 'yes',
  unsent => (unsent ? 'yes' : 'no'),
)
