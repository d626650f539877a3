import { convertCardFormat, convertCardsToCalcCompatible, type CardId } from '../core/cards'
import { getCallScenarioPreflop, getRaiseScenarioPreflop, heightRange, type PreflopScenarioKey } from '../core/spots'
import type { HandWeights, RangeKey, RangeTable, StartingHandKey } from '../core/starting-hands'

export type PreflopAnswer = 'Raise' | 'Call' | 'Fold'

export const IN_THE_PAST: Readonly<Record<PreflopAnswer, string>> = { Raise: 'Raised', Call: 'Called', Fold: 'Folded' }

/** Frequencies are shares of shares, and their sum can miss a whole by a hair. */
export const TOLERANCE = 1e-6

/** What the active range table says about one hand in one spot. */
export interface PreflopSpotDecision {
  scenarioText: PreflopScenarioKey
  handType: StartingHandKey
  /** Shares (0 to 1) of the times that the hand gets there. The rest folds. */
  raiseWeight: number
  callWeight: number
  correctActions: PreflopAnswer[]
  /** The same as a phrase: "Raise, Call or Fold". */
  correctAnswer: string
}

export function computePreflopHandType(cards: readonly CardId[]): StartingHandKey {
  const rank = (card: CardId) => convertCardFormat(card) % 13
  const [high, low] = [...cards].sort((a, b) => rank(b) - rank(a)).map(convertCardsToCalcCompatible)
  const kind = high[1] === low[1] ? 's' : 'o'
  return `${high[0]}${low[0]}${high[0] === low[0] ? '' : kind}` as StartingHandKey
}

/**
 * How often a hand raises and calls when it gets to the decision. A player's own ranges can go on with more of it than
 * gets there. They do so with all that does.
 */
export function sharesOf(raise = 0, call = 0, reached = 0): readonly [raise: number, call: number] {
  const whole = Math.max(reached, raise + call)
  return reached ? [raise / whole, call / whole] : [0, 0]
}

/** Against an all-in, what would raise calls. */
export function computePreflopDecision(
  table: RangeTable,
  scenarioText: PreflopScenarioKey,
  handType: StartingHandKey,
  facingAllIn = false,
): PreflopSpotDecision {
  const range = (key?: RangeKey): HandWeights => (key ? table[key] : undefined) ?? {}
  const [raise, call] = sharesOf(
    range(getRaiseScenarioPreflop(scenarioText))[handType],
    range(getCallScenarioPreflop(scenarioText))[handType],
    range(heightRange(scenarioText))[handType] || 1,
  )
  const raiseWeight = facingAllIn ? 0 : raise
  const callWeight = facingAllIn ? raise + call : call

  const correctActions: PreflopAnswer[] = []
  if (raiseWeight > 0) correctActions.push('Raise')
  if (callWeight > 0) correctActions.push('Call')
  if (raiseWeight + callWeight < 1 - TOLERANCE) correctActions.push('Fold')
  const correctAnswer = correctActions.join(', ').replace(/, (\w+)$/, ' or $1')
  return { scenarioText, handType, raiseWeight, callWeight, correctActions, correctAnswer }
}
