import { answeredHand, type AnsweredHand } from '../ranges/range-feedback'
import { actionOf, mapButtonToPreflopAction, type ActionButton, type Decision } from './decision'
import type { Hand } from './hand'

/** An answer to a decision, with the hand as it stood then. */
export interface GradedAnswer {
  hand: Hand
  answer: ActionButton
  isRight: boolean
  /** Before the flop: what the chart tells of it. */
  answered?: AnsweredHand
}

export const decisionOf = ({ hand }: Pick<GradedAnswer, 'hand'>): Decision => hand.decisions[hand.decisions.length - 1]

/** Grades an answer to the question that the hand puts now: by its range table before the flop, then by the gameplan. */
export function gradeAnswer(hand: Hand, answer: ActionButton): GradedAnswer {
  const decision = decisionOf({ hand })
  if (decision.street !== 'preflop') return { hand, answer, isRight: actionOf(decision, answer) === decision.action }
  const answered = answeredHand(hand.heroHand, decision, decision.roll, mapButtonToPreflopAction(answer.type)!)
  return { hand, answer, isRight: answered.isRight, answered }
}
