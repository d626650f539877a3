import { PlayerAction, PlayerRole } from '../core/actions'
import { rangeAfter, type LineAction } from '../core/postflop-lines'
import { getCallScenarioPreflop, getRaiseScenarioPreflop, spotKey, type BetCount } from '../core/spots'
import type { RangeKey } from '../core/starting-hands'
import { computePreflopHandType, type PreflopAnswer } from '../ranges/preflop-decision'
import { determinePostflopAction } from '../strategy/gameplan'
import { PREFLOP_ACTIONS } from './decision'
import { gameplanSpot } from './gameplan-spot'
import { raisesIn, seatsOf, streetOf, type Hand } from './hand'

/** What the villain does when it is his turn. */
export type Villain = (hand: Hand) => PlayerAction

/** The range that the villain's hand comes from, by his last raise or call. None for who has not acted. */
export function determineVillainPreflopRangeKey({
  streets,
  heroPosition,
  villainPosition,
}: Hand): RangeKey | undefined {
  const [{ actions }] = streets
  const raises = raisesIn(actions)
  const line = actions
    .filter(
      ({ position, action }) => [heroPosition, villainPosition].includes(position) && action !== PlayerAction.Fold,
    )
    .map((entry): LineAction => ({
      actor: entry.actor === PlayerRole.Hero ? 'u' : 'o',
      action: raises.includes(entry) ? 'Raise' : 'Call',
      seat: entry.position,
    }))
  return rangeAfter(line, 'o')
}

/**
 * The villain's answer to the hero's raise, drawn by the weights of the hand that he holds. They are shares of the
 * range that he has got there with.
 */
export function determineVillainPreflopResponse(hand: Hand): PreflopAnswer {
  const bets = (raisesIn(hand.streets[0].actions).length + 1) as BetCount
  const spot = spotKey({ bets, hero: hand.villainPosition, opponent: hand.heroPosition })
  const handType = computePreflopHandType(hand.villainHand)
  const weight = (key?: RangeKey) => (key && hand.rangeTable[key]?.[handType]) || 0

  const earlier = determineVillainPreflopRangeKey(hand)
  const reached = earlier ? weight(earlier) : 1
  if (reached === 0) return 'Fold'
  const raise = weight(getRaiseScenarioPreflop(spot)) / reached
  const call = weight(getCallScenarioPreflop(spot)) / reached
  const drawn = Math.random() * Math.max(raise + call, 1)
  if (drawn < raise) return seatsOf(hand)[hand.heroPosition].stack > 0 ? 'Raise' : 'Call'
  return drawn < raise + call ? 'Call' : 'Fold'
}

/** By the hand's ranges before the flop, and after it by the gameplan from his own seat. */
export const playByTheBook: Villain = hand =>
  streetOf(hand).street === 'preflop'
    ? PREFLOP_ACTIONS[determineVillainPreflopResponse(hand)]
    : determinePostflopAction(gameplanSpot(hand, PlayerRole.Villain), hand.villainHand).action
