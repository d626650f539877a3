import { PlayerRole } from '../core/actions'
import { identifyBoardTexture } from '../core/board-texture'
import { getRandomIntInclusive } from '../core/chance'
import { identifyHandType } from '../core/classify-hand'
import { getHandTypeName } from '../core/hand-classes'
import { spotKey, type BetCount } from '../core/spots'
import { computePreflopDecision, computePreflopHandType } from '../ranges/preflop-decision'
import { calculateRngCorrectActions } from '../ranges/roll'
import { determinePostflopAction } from '../strategy/gameplan'
import { highestBet } from '../table/chips'
import type { Decision } from './decision'
import { gameplanSpot } from './gameplan-spot'
import { raisesIn, seatsOf, streetOf, type Hand } from './hand'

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
  const decision = determinePostflopAction(spot, hand.heroHand)
  return {
    ...decision,
    // What a trainer has of its own stands in place of the gameplan's.
    ...(decision.recommendedBetSize && hand.decoys && { recommendedBetSize: hand.decoys[street] }),
    ...(decision.wouldRaise && hand.reasonNotToRaise && { reason: hand.reasonNotToRaise }),
    street,
    situation: spot.situation,
    boardTexture: identifyBoardTexture(spot.board),
    handType: getHandTypeName(identifyHandType(hand.heroHand, spot.board)),
    facingAggression: highestBet(seatsOf(hand)) > 0,
    villainAllIn,
  }
}
