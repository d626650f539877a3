import { PlayerRole } from '../../core/actions'
import { actionOf, type ActionButton } from '../decision'
import { actionSequence, BOARD_CARDS, streetOf, type Hand } from '../hand'
import type { HandHistoryData } from './hand-history'

/** A hand that stops at the hero's answer, right or wrong. `hand` is how it stood when he was asked. */
export function answeredHand(hand: Hand, answer: ActionButton): HandHistoryData {
  const { heroHand, villainHand, heroPosition, villainPosition, stackSize } = hand
  const { street } = streetOf(hand)
  const sequence = actionSequence(hand)
  const action = actionOf(hand.decisions[hand.decisions.length - 1], answer)
  const answered = [...sequence[street], { actor: PlayerRole.Hero, position: heroPosition, action }]
  return {
    actionSequence: { ...sequence, [street]: answered },
    heroHand,
    villainHand,
    boardCards: hand.boardCards.slice(0, BOARD_CARDS[street]),
    heroPosition,
    villainPosition,
    stackSize,
  }
}
