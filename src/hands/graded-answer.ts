import type { ActionButton, Decision } from './decision'
import type { Hand } from './hand'

/** An answer to a decision, with the hand as it stood then. */
export interface GradedAnswer {
  hand: Hand
  answer: ActionButton
}

export const decisionOf = ({ hand }: Pick<GradedAnswer, 'hand'>): Decision => hand.decisions[hand.decisions.length - 1]
