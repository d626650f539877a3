import { PlayerAction, PlayerRole } from '../core/actions'
import { parseLine, type PostflopScenario } from '../core/postflop-lines'
import { isInPosition, seatsOfTable, type SeatName } from '../core/seats'
import type { ActionSequence, ActionSequenceEntry } from './action-sequence'
import { mapTextScenarioToType } from './scenario-types'

/** The size of the first, second and third raise, by the raiser's position against the other player. */
const RAISES = [
  { inPosition: PlayerAction.Raise2_5bb, outOfPosition: PlayerAction.Raise2_5bb },
  { inPosition: PlayerAction.Raise3x, outOfPosition: PlayerAction.Raise5x },
  { inPosition: PlayerAction.Raise2_1x, outOfPosition: PlayerAction.Raise2_7x },
]

function raiseSize(raise: number, seat: SeatName, other: SeatName): PlayerAction {
  if (raise === 0 && seat === 'SB') return PlayerAction.Raise3x
  return isInPosition(seat, other) ? RAISES[raise].inPosition : RAISES[raise].outOfPosition
}

/**
 * A preflop line as it is played at a table of six: every seat acts once in turn, then the two players who are left
 * go on. Where the villain acts first after the flop, the sequence ends with his action there. Only tests call this.
 */
export function getActionSequencePreflopAndFlop(
  scenario: PostflopScenario,
  villainFlopAction: PlayerAction,
): ActionSequence {
  const line = parseLine(mapTextScenarioToType(scenario))!
  const hero = line.find(({ actor }) => actor === 'u')!.seat
  const villain = line.find(({ actor }) => actor === 'o')!.seat
  const entry = (seat: SeatName, action: PlayerAction): ActionSequenceEntry => ({
    actor: seat === hero ? PlayerRole.Hero : PlayerRole.Villain,
    position: seat,
    action,
  })

  let raises = 0
  const played = line.map(({ action, seat }) => {
    if (action === 'Call') return entry(seat, PlayerAction.Call)
    return entry(seat, raiseSize(raises++, seat, seat === hero ? villain : hero))
  })
  const firstRound = seatsOfTable(6).map(
    seat => played.find(({ position }) => position === seat) ?? entry(seat, PlayerAction.Fold),
  )
  return {
    preflop: [...firstRound, ...played.slice(2)],
    flop: isInPosition(hero, villain) ? [entry(villain, villainFlopAction)] : [],
    turn: [],
    river: [],
  }
}
