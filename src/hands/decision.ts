import { PlayerAction } from '../core/actions'
import type { BoardTexture } from '../core/board-texture'
import type { PreflopAnswer, PreflopSpotDecision } from '../ranges/preflop-decision'
import type { Roll } from '../ranges/roll'
import { convertActionToString, isAllInAction } from '../strategy/action-helpers'
import type { GeneralScenario, PostflopStreet } from '../strategy/action-sequence'
import type { PostflopDecision } from '../strategy/gameplan'
import type { AnswerType } from '../training/answer-keys'

/** A question before the flop. The range table knows the answers, the roll decides between those of a mixed hand. */
export interface PreflopQuestion extends PreflopSpotDecision {
  street: 'preflop'
  villainAllIn: boolean
  roll: Roll
}

/** A question after the flop. The gameplan's action is the one right answer. */
export interface PostflopQuestion extends PostflopDecision {
  street: PostflopStreet
  situation: GeneralScenario
  boardTexture: BoardTexture
  handType: string
  facingAggression: boolean
  villainAllIn: boolean
}

export type Decision = PreflopQuestion | PostflopQuestion

export interface ActionButton {
  type: AnswerType
  label: string
}

export const PREFLOP_ACTIONS: Readonly<Record<PreflopAnswer, PlayerAction>> = {
  Raise: PlayerAction.Raise3x,
  Call: PlayerAction.Call,
  Fold: PlayerAction.Fold,
}

const PREFLOP_BUTTONS: readonly [AnswerType, PreflopAnswer][] = [
  ['fold', 'Fold'],
  ['call', 'Call'],
  ['raise', 'Raise'],
]

export const mapButtonToPreflopAction = (type: AnswerType): PreflopAnswer | undefined =>
  PREFLOP_BUTTONS.find(([button]) => button === type)?.[1]

/** The bet button names the size that the gameplan would bet, also where it checks. */
function formatBetLabel({ action, recommendedBetSize = action }: PostflopQuestion): string {
  return isAllInAction(recommendedBetSize) ? 'ALL-IN' : convertActionToString(recommendedBetSize).toUpperCase()
}

function buttonsFor(decision: Decision): ActionButton[] {
  if (decision.street === 'preflop') return PREFLOP_BUTTONS.map(([type, label]) => ({ type, label }))
  if (!decision.facingAggression) {
    return [
      { type: 'check', label: 'CHECK' },
      { type: 'bet', label: formatBetLabel(decision) },
    ]
  }
  return [
    { type: 'fold', label: 'FOLD' },
    { type: 'call', label: 'CALL' },
    { type: 'raise', label: isAllInAction(decision.action) ? 'ALL-IN' : 'RAISE' },
  ]
}

/** The answers that the hero may give. Against an all-in there is nothing to raise. */
export const buildActionButtons = (decision: Decision): ActionButton[] =>
  buttonsFor(decision).filter(({ type }) => type !== 'raise' || !decision.villainAllIn)

/** What the hero does by giving an answer, right or wrong. */
export function actionOf(decision: Decision, { type }: ActionButton): PlayerAction {
  if (decision.street === 'preflop') return PREFLOP_ACTIONS[mapButtonToPreflopAction(type)!]
  const { action, recommendedBetSize = action } = decision
  if (type === 'bet') return recommendedBetSize
  if (type === 'raise') return isAllInAction(action) ? action : PlayerAction.Raise3x
  return { fold: PlayerAction.Fold, call: PlayerAction.Call, check: PlayerAction.Check }[type]
}
