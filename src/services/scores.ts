export const SCORE_GAMES = ['preflop', 'handreading', 'fullhand', 'handranking', 'besthand', 'odds'] as const
export type ScoreGame = (typeof SCORE_GAMES)[number]

/** One finished game. */
export interface ScoreRecord {
  userName: string
  deviceId: string
  /** The device's first run. */
  startDate: Date
  pokerExperience: string
  score: number
  game: ScoreGame
  totalSecondsPlayed: number
  timestamp: Date
}

/** A player's best of the month in one game, or the sum of these bests. */
export interface MonthlyHiScore {
  userName: string
  totalScore: number
  accountCreationDate: string
  timestamp: Date
}

export const boardOf = (game: ScoreGame | 'total') => `${game}MonthlyHiScore`
