import { getNrOfQuestionsOnLevel, HIGHEST_LEVEL } from '../core/levels'

const MISTAKES_ALLOWED = 3
/** The same number as it is told. */
export const THIRD_MISTAKE = {
  announced: 'The third one ends the game.',
  made: 'You made three mistakes.',
  madeInFigures: 'You made 3 mistakes.',
}

/** How a player stands in a game. Every answer and every level gives a new one. */
export interface Standing {
  readonly userLevel: number
  /** On this level. */
  readonly nrCorrectAnswers: number
  /** Of the whole game, as all others. */
  readonly sessionCorrectAnswers: number
  readonly nrMistakes: number
  readonly score: number
  /** Whether a level was completed. */
  readonly levelledUp: boolean
}

export const startOn = (userLevel: number): Standing => ({
  userLevel,
  nrCorrectAnswers: 0,
  sessionCorrectAnswers: 0,
  nrMistakes: 0,
  score: 0,
  levelledUp: false,
})

export const withRightAnswer = (standing: Standing): Standing => ({
  ...standing,
  nrCorrectAnswers: standing.nrCorrectAnswers + 1,
  sessionCorrectAnswers: standing.sessionCorrectAnswers + 1,
})

export const withMistake = (standing: Standing): Standing => ({ ...standing, nrMistakes: standing.nrMistakes + 1 })

/** When a level or the game ends, each right answer is worth as much as its level. */
export const withScore = (standing: Standing): Standing => ({
  ...standing,
  score: standing.score + standing.nrCorrectAnswers * standing.userLevel,
  nrCorrectAnswers: 0,
})

export const onNextLevel = (standing: Standing): Standing => ({
  ...withScore(standing),
  userLevel: Math.min(standing.userLevel + 1, HIGHEST_LEVEL),
  levelledUp: true,
})

export const isLevelDone = ({ nrCorrectAnswers, userLevel }: Standing): boolean =>
  nrCorrectAnswers >= getNrOfQuestionsOnLevel(userLevel)

export const isLost = ({ nrMistakes }: Standing): boolean => nrMistakes >= MISTAKES_ALLOWED
