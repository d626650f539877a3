import { PlayerAction } from '../core/actions'
import type { PostflopStreet } from './action-sequence'
import type { PostflopScenarioType } from './scenario-types'

const { Bet25, Bet33, Bet66, Bet100, Check, Waiting } = PlayerAction

type Bets = Readonly<Record<PostflopScenarioType['pot'], Readonly<Partial<Record<PostflopStreet, PlayerAction>>>>>

/** What the villain bets, half of the time, when he acts first on a street. */
const BETS: Bets = {
  SRP: { flop: Bet33, turn: Bet66, river: Bet100 },
  '3BP': { flop: Bet33, turn: Bet66, river: Bet100 },
  '4BP': { flop: Bet25, turn: Bet25, river: Bet100 },
}

/** The same against a hero who raised last before the flop. He gets a check there. */
const BETS_INTO_RAISER: Bets = {
  SRP: { turn: Bet66, river: Bet100 },
  '3BP': { turn: Bet33, river: Bet100 },
  '4BP': { turn: Bet25, river: Bet100 },
}

function drawAction(type: PostflopScenarioType, street: PostflopStreet, checks = false): PlayerAction {
  // The hero acts first.
  if (!type.heroInPosition) return Waiting
  const bet = (type.heroRaisedLast ? BETS_INTO_RAISER : BETS)[type.pot][street]
  if (checks || !bet) return Check
  return Math.random() < 0.5 ? bet : Check
}

export const getRandomVillainFlopAction = (type: PostflopScenarioType): PlayerAction => drawAction(type, 'flop')

export const getRandomVillainTurnAction = (type: PostflopScenarioType, heroAggressedPreviousStreet: boolean) =>
  drawAction(type, 'turn', heroAggressedPreviousStreet)

export const getRandomVillainRiverAction = (type: PostflopScenarioType, heroAggressedPreviousStreet: boolean) =>
  drawAction(type, 'river', heroAggressedPreviousStreet)
