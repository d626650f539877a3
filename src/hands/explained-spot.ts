import { cardPicture } from '../core/cards'
import { convertActionToString } from '../strategy/action-helpers'
import type { GameplanChart } from '../strategy/required-range'
import type { Hand } from './hand'
import { gameplanCompleteScenario } from './narration'

/** What the gameplan panel is told. */
export interface ExplainedSpot {
  chart: GameplanChart
  betsInPot: string
  boardTexture: string
  handType: string
  stage: string
  plannedAction: string
  reason: string
  completeScenario: string
  cards: string[]
  board: string[]
}

/** The hand's decision with this index. None before the flop. */
export function explainSpot(hand: Hand, index: number): ExplainedSpot | undefined {
  const decision = hand.decisions[index]
  if (decision.street === 'preflop') return undefined
  return {
    chart: decision.situation.includes('bet') ? 'bet' : 'noBet',
    betsInPot: String(decision.betCount),
    boardTexture: decision.boardTexture,
    handType: decision.handType,
    stage: decision.street,
    plannedAction: convertActionToString(decision.action),
    reason: decision.reason,
    completeScenario: gameplanCompleteScenario(hand, index),
    cards: hand.heroHand.map(cardPicture),
    board: hand.boardCards.map(cardPicture),
  }
}
