import { PlayerAction, PlayerRole } from '../core/actions'
import { identifyBoardTexture, type BoardTexture } from '../core/board-texture'
import { getRandomIntInclusive } from '../core/chance'
import { identifyHandType } from '../core/classify-hand'
import { getHandTypeName } from '../core/hand-classes'
import { spotKey, type BetCount } from '../core/spots'
import {
  computePreflopDecision,
  computePreflopHandType,
  type PreflopAnswer,
  type PreflopSpotDecision,
} from '../ranges/preflop-decision'
import { calculateRngCorrectActions, type Roll } from '../ranges/roll'
import { convertActionToString, isAllInAction } from '../strategy/action-helpers'
import type { GeneralScenario, PostflopStreet } from '../strategy/action-sequence'
import { determinePostflopAction, type PostflopDecision } from '../strategy/gameplan'
import { highestBet } from '../table/chips'
import type { AnswerType } from '../training/answer-keys'
import { gameplanSpot } from './gameplan-spot'
import { raisesIn, seatsOf, streetOf, type Hand } from './hand'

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

/** The question that the hand puts to the hero, whose turn it is. */
export function ask(hand: Hand): Decision {
  const villain = seatsOf(hand)[hand.villainPosition]
  const villainAllIn = villain.stack === 0
  const { street, actions } = streetOf(hand)
  if (street === 'preflop') {
    const bets = (raisesIn(actions).length + 1) as BetCount
    const spot = spotKey({ bets, hero: hand.heroPosition, opponent: hand.villainPosition })
    const decision = computePreflopDecision(hand.rangeTable, spot, computePreflopHandType(hand.heroHand), villainAllIn)
    const { raiseWeight, callWeight } = decision
    const roll = calculateRngCorrectActions(raiseWeight, callWeight, hand.rng, getRandomIntInclusive(0, 100))
    return { ...decision, street, villainAllIn, roll }
  }
  const spot = gameplanSpot(hand, PlayerRole.Hero)
  return {
    ...determinePostflopAction(spot, hand.heroHand),
    street,
    situation: spot.situation,
    boardTexture: identifyBoardTexture(spot.board),
    handType: getHandTypeName(identifyHandType(hand.heroHand, spot.board)),
    facingAggression: highestBet(seatsOf(hand)) > 0,
    villainAllIn,
  }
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
