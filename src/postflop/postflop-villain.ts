import { PlayerAction, PlayerRole } from '../core/actions'
import { gameplanSpot, scenarioType } from '../hands/gameplan-spot'
import { streetOf, type Hand } from '../hands/hand'
import type { Villain } from '../hands/villain'
import type { PostflopStreet } from '../strategy/action-sequence'
import type { PostflopScenarioType } from '../strategy/scenario-types'
import {
  getRandomVillainFlopAction,
  getRandomVillainRiverAction,
  getRandomVillainTurnAction,
} from '../strategy/villain-first-action'

const { AllIn, Call, Check, Fold } = PlayerAction

const FIRST_ACTIONS: Readonly<
  Record<PostflopStreet, (type: PostflopScenarioType, heroAggressed: boolean) => PlayerAction>
> = {
  flop: getRandomVillainFlopAction,
  turn: getRandomVillainTurnAction,
  river: getRandomVillainRiverAction,
}

/** He acts first as chance has it, calls every bet but an all-in, and checks behind. So every street is played. */
export const playToTheRiver: Villain = (hand: Hand) => {
  const { street, actions } = streetOf(hand)
  const answered = actions.findLast(({ actor }) => actor === PlayerRole.Hero)?.action
  if (answered === undefined) {
    const { opponentAggressedPreviousStreet } = gameplanSpot(hand, PlayerRole.Villain)
    return FIRST_ACTIONS[street as PostflopStreet](scenarioType(hand), opponentAggressedPreviousStreet)
  }
  if (answered === Check) return Check
  return answered === AllIn ? Fold : Call
}
