import type { SeatName } from '../../core/seats'
import type { SoundName } from '../../services/sounds'
import type { Pressable } from '../../table/poker-table'
import type { CardDisplays } from './card-displays'
import type { LessonTable, TableChange } from './lesson-table'

/** Said under the message about what has just happened. */
export interface Remark {
  text: string
  /** Praise or a win; false for a hint. */
  good?: boolean
}

export interface Moment {
  table?: TableChange
  sound?: SoundName
  remark?: Remark
  confetti?: true
  /** The next scene follows. */
  next?: true
}

/** Moments by their milliseconds from the start. The last one is listed last. */
export type Script = readonly ({ at: number } & Moment)[]

interface LessonQuiz {
  question: string
  options: readonly string[]
  /** The right option's place, from 0. */
  correct: number
  explanation?: string
}

export interface Tap {
  /** What the player taps at the table. Without a table it is the hand on show. */
  target?: Pressable
  script: Script
}

export type ActionName = 'Fold' | 'Check' | 'Call' | 'Bet' | 'Raise'

/** An action that the player can take, or only look at. */
export interface Choice {
  action: ActionName
  /** Why another choice is better. */
  hint?: string
  /** Said before the action is played. */
  praise?: string
  /** How the action is played at the table. */
  script?: Script
}

/** A part of a scene, and the button that leads on from it. */
interface Phase extends Moment {
  button: string
}

/** A picture of figures, with a caption under it. */
export interface Illustration {
  kind: 'number' | 'sixty-forty' | 'swing' | 'meter'
  number?: string
  label?: string
}

export interface BetSize {
  name: string
  /** In big blinds, on a pot of 10. */
  betSize: number
  description: string
}

/** What a scene doesn't need is left out. */
export interface LessonScene extends CardDisplays {
  /** The round of quick questions begins with "quick-fire-1", and "quick-fire-complete" follows it. */
  id: string
  title: string
  message?: string
  /** Said on the side. */
  note?: string
  quiz?: LessonQuiz
  /** What to do here, or to watch. */
  hint?: string

  table?: LessonTable
  /** Plays when the lesson moves on to this scene. */
  script?: Script
  /** Continue, or the action asked for, can be pressed when the script is over. */
  opensAfterScript?: true
  tap?: Tap
  choices?: readonly Choice[]
  phases?: readonly Phase[]
  /** The turn to act walks round the table in this order. */
  turns?: readonly SeatName[]
  /** A button that changes the table back and forth. */
  toggle?: readonly { label: string; table: TableChange }[]

  illustration?: Illustration
  betSizes?: readonly BetSize[]
  /** All five actions, lit one after the other. */
  allActions?: true
  externalLink?: { url: string; text: string }
}

/** Words in braces stand for figures of the round: {bestStreak} and {rightAnswers}. */
export interface Grade {
  /** The least result that earns it. */
  from: number
  /** Only where the grade takes the place of the last scene's words. */
  title?: string
  text: string
}

/** In what the lessons differ, apart from their scenes. Times are milliseconds. */
export interface LessonRules {
  /** From a right answer to the next scene. */
  quizAdvanceDelay: number
  /** How long a wrong answer is shown. */
  wrongAnswerResetDelay: number
  /** Another option can be chosen while a wrong answer is shown. */
  answersAtOnce: boolean
  /** A right answer with an explanation leads on when the player has read it. */
  explanationWaits: boolean

  /** Best first, the last one from 0. */
  grades: readonly Grade[]
  gradedBy: 'bestStreak' | 'rightAnswers'
  /** Paragraphs under the grade, some of them only up to a best streak. */
  underGrade: readonly { upToStreak?: number; text: string }[]
  /** The grade stands on the last scene, not on one of its own. */
  gradesLastScene: boolean
  /** The least streak that brings confetti with the grade. */
  confettiMinStreak: number

  /** The last button, and how long the last scene stays after it. */
  finishCaption: string
  finishReturnDelay: number
  /** How long after a change of scene no other is made. */
  navigationLock: number
  /**
   * "show": an arrow shows a scene as it ends up. "play": it plays the scene like Continue does, ends a streak when it
   * passes over a question, and waits for what the table is showing.
   */
  arrows: 'show' | 'play'

  streakCaption: string
  /** The scene's words stand on the stage, and the buttons have the card below to themselves. */
  wordsOnStage: boolean
  /** A dot for each scene, beside its number. */
  progressDots: boolean
}

export interface Lesson extends LessonRules {
  scenes: readonly LessonScene[]
}

/** Most lessons keep to this. */
export const USUAL_RULES: LessonRules = {
  quizAdvanceDelay: 800,
  wrongAnswerResetDelay: 1000,
  answersAtOnce: true,
  explanationWaits: false,
  grades: [],
  gradedBy: 'bestStreak',
  underGrade: [],
  gradesLastScene: false,
  confettiMinStreak: 3,
  finishCaption: 'Finish',
  finishReturnDelay: 2000,
  navigationLock: 0,
  arrows: 'show',
  streakCaption: '🔥 Streak:',
  wordsOnStage: false,
  progressDots: false,
}

/** The place of a question in the round, from 1. */
export const numberInRound = ({ id }: LessonScene): number => Number(/^quick-fire-(\d+)$/.exec(id)?.[1] ?? 0)
