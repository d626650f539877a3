import type { CardId } from '../core/cards'
import type { RangeFamilyName } from '../core/range-families'
import { getCallScenarioPreflop, spotOfRange, type PreflopScenarioKey } from '../core/spots'
import type { RangeKey, RangeTable, StartingHandKey } from '../core/starting-hands'
import { chartOfSpot, DecisionChart } from './decision-chart'
import type { PreflopAnswer, PreflopSpotDecision } from './preflop-decision'
import { getMixingMistakeExplanation, isActionCorrectWithRng, type Roll } from './roll'

/** One decision before the flop and, after a question, what the player answered. */
export interface RangeFeedback {
  scenarioText: PreflopScenarioKey
  /** The family is named above its chart. */
  range: RangeFamilyName
  rangeTable: RangeTable
  answered?: AnsweredHand
  /** Only the range that the seat has after this action: the villain's, seen from his own spot. */
  villainAction?: 'raise' | 'call'
  /** Who can choose to see it only on mistakes, and what counts until he has. Without it there is no switch. */
  defaultShowOnlyOnMistakes?: boolean
}

export interface AnsweredHand {
  answer: PreflopAnswer
  isRight: boolean
  /** "Raise or Call". */
  correctAnswer: string
  handType: StartingHandKey
  heroHand: readonly CardId[]
  /** What the roll wanted of a hand that mixes its actions. */
  mixingMistake?: string
}

export function answeredHand(
  heroHand: readonly CardId[],
  decision: PreflopSpotDecision,
  roll: Roll,
  answer: PreflopAnswer,
): AnsweredHand {
  const isRight = isActionCorrectWithRng(decision, roll, answer)
  return {
    answer,
    isRight,
    correctAnswer: isRight ? answer : decision.correctAnswer,
    handType: decision.handType,
    heroHand,
    mixingMistake: isRight ? '' : getMixingMistakeExplanation(decision, roll, answer),
  }
}

/** The range that an opponent went to the flop with, as the chart of the spot in which he took that action. */
export function villainRangeFeedback(
  key: RangeKey,
  { range, rangeTable }: Pick<RangeFeedback, 'range' | 'rangeTable'>,
): RangeFeedback {
  const scenarioText = spotOfRange(key)!
  const villainAction = getCallScenarioPreflop(scenarioText) === key ? 'call' : 'raise'
  return { scenarioText, range, rangeTable, villainAction }
}

export function chartOfFeedback({ rangeTable, scenarioText, villainAction }: RangeFeedback): DecisionChart {
  const { raise, call, height } = chartOfSpot(rangeTable, scenarioText)
  return new DecisionChart(villainAction === 'call' ? {} : raise, villainAction === 'raise' ? {} : call, height)
}
