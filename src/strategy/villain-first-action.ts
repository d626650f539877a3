import { PlayerAction } from '../core/actions'
import type { PostflopStreet } from './action-sequence'

const { Bet25, Bet33, Bet66, Bet100, Check, Waiting } = PlayerAction

/**
 * What the villain bets, half of the time, when he acts first on a street. On the flop he checks to a hero who raised
 * last before it.
 */
const BETS: Readonly<Record<string, Partial<Record<PostflopStreet, PlayerAction>>>> = {
  'SRP IP PFR': { turn: Bet66, river: Bet100 },
  '3BP IP PFR': { turn: Bet33, river: Bet100 },
  '4BP IP PFR': { turn: Bet25, river: Bet100 },
  'SRP IP PFC': { flop: Bet33, turn: Bet66, river: Bet100 },
  '3BP IP PFC': { flop: Bet33, turn: Bet66, river: Bet100 },
  '4BP IP PFC': { flop: Bet25, turn: Bet25, river: Bet100 },
}

function drawAction(scenarioTypeText: string, street: PostflopStreet, operation: string, checks = false): PlayerAction {
  // The hero acts first.
  if (scenarioTypeText.includes('OOP')) return Waiting
  const bets = BETS[scenarioTypeText]
  if (!bets) {
    console.log(`************* ${operation}, no action found *************`)
    return Waiting
  }
  const bet = bets[street]
  if (checks || !bet) return Check
  if (street !== 'flop') console.log(`The villain might bet the ${street}`)
  return Math.random() < 0.5 ? bet : Check
}

export const getRandomVillainFlopAction = (scenarioTypeText: string): PlayerAction =>
  drawAction(scenarioTypeText, 'flop', 'getRandomVillainFlopAction')

export const getRandomVillainTurnAction = (scenarioTypeText: string, heroAggressedPreviousStreet: boolean) =>
  drawAction(scenarioTypeText, 'turn', 'getRandomVillainTurnAction', heroAggressedPreviousStreet)

export const getRandomVillainRiverAction = (scenarioTypeText: string, heroAggressedPreviousStreet: boolean) =>
  drawAction(scenarioTypeText, 'river', 'getRandomVillainRiverAction', heroAggressedPreviousStreet)
