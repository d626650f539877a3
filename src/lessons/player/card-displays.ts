import type { CardFace, CardId } from '../../core/cards'

export interface LessonHand {
  cards: readonly CardFace[]
  name?: string
  description?: string
  /** Which of the cards stand out, from 0. */
  highlightIndices?: readonly number[]
}

/** Beside a quiz, each hand stands for the option at its place. */
interface LessonQuizHand {
  label: string
  cards: readonly CardId[]
}

interface RankingPreviewItem {
  rank: number
  name: string
  cards: readonly CardId[]
}

interface HandComparison {
  hand1: LessonHand
  hand2: LessonHand
  winnerHand?: 1 | 2
}

interface BestFiveDisplay {
  holeCards: readonly CardId[]
  boardCards: readonly CardId[]
  /** Among all seven, the hole cards first. */
  bestFiveIndices: readonly number[]
  resultName: string
  note: string
}

/** What a lesson without a table shows. A scene has one of them at most. */
export interface CardDisplays {
  hand?: LessonHand
  quizHands?: readonly LessonQuizHand[]
  rankingPreview?: readonly RankingPreviewItem[]
  /** How many hands of the ranking are still to come. */
  moreHands?: number
  best5?: BestFiveDisplay
  comparison?: HandComparison
}
