import type { ExplainedSpot } from '../strategy/panels/explained-spot'
import { BOARD_CARDS, type Hand } from './hand'
import { gameplanCompleteScenario } from './narration'

/** The hand's decision with this index, for the gameplan's panel. None before the flop. */
export function explainSpot(hand: Hand, index: number): ExplainedSpot | undefined {
  const decision = hand.decisions[index]
  if (decision.street === 'preflop') return undefined
  return {
    ...decision,
    chart: decision.facingAggression ? 'bet' : 'noBet',
    completeScenario: gameplanCompleteScenario(hand, index),
    heroHand: hand.heroHand,
    board: hand.boardCards.slice(0, BOARD_CARDS[decision.street]),
  }
}
