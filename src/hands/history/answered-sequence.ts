import { PlayerRole } from '../../core/actions'
import type { ActionSequence } from '../../strategy/action-sequence'
import { actionOf } from '../decision'
import { decisionOf, type GradedAnswer } from '../graded-answer'
import { actionSequence } from '../hand'

/** Everything done up to the hero's answer, right or wrong, and that as the last action. */
export function answeredSequence({ hand, answer }: GradedAnswer): ActionSequence {
  const decision = decisionOf({ hand })
  const sequence = actionSequence(hand)
  const answered = { actor: PlayerRole.Hero, position: hand.heroPosition, action: actionOf(decision, answer) }
  return { ...sequence, [decision.street]: [...sequence[decision.street], answered] }
}
