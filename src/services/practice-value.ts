import type { PreflopScenarioCategory } from '../core/spots'
import { accuracy, type AnswerCounts } from './preflop-stats'

/** The more often a kind of spot comes up, the more it counts. */
const WEIGHTS: Readonly<Partial<Record<PreflopScenarioCategory, number>>> = {
  'Unopened pot': 4,
  'Opponent raised': 3.5,
  'Opponent 3-bet': 2.5,
  'Opponent 4-bet': 1.5,
  'Opponent 5-bet': 0.75,
}

/** Below this many hands a figure is only half trusted. */
const SURE_AT = 30

/** Whether there are enough answers to judge by, and a wrong one among them. */
export const hasRoomToImprove = ({ totalHands, correctHands }: AnswerCounts): boolean =>
  totalHands >= 5 && correctHands < totalHands

/** How much there is to win by practising a spot. */
export const practiceValue = (scenario: PreflopScenarioCategory, answers: AnswerCounts): number =>
  100 * (1 - accuracy(answers)) * (WEIGHTS[scenario] ?? 1) * Math.min(answers.totalHands / SURE_AT, 1)
