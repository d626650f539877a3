import { PlayerAction, PlayerRole } from '../../src/core/actions'
import type { CardId } from '../../src/core/cards'
import { cardToNumber } from '../../src/core/starting-hands'
import type { ActionSequence, ActionSequenceEntry } from '../../src/strategy/action-sequence'
import type { PostflopScenarioType } from '../../src/strategy/scenario-types'

/** "Ah Td" as cards, the ace written 14. */
export const cards = (text: string): CardId[] => text.split(' ').map(([rank, suit]) => suit + cardToNumber(rank))

/** "v Check, h Bet33": the villain in the big blind checks, the hero on the button bets. */
export const actions = (text: string): ActionSequenceEntry[] =>
  text
    .split(', ')
    .filter(Boolean)
    .map((entry): ActionSequenceEntry => {
      const [actor, name] = entry.split(' ') as ['h' | 'v', keyof typeof PlayerAction]
      const action = PlayerAction[name]
      return actor === 'h'
        ? { actor: PlayerRole.Hero, position: 'BTN', action }
        : { actor: PlayerRole.Villain, position: 'BB', action }
    })

/** The streets after the flop in order, then what came before it. */
export const hand = (flop: string, turn = '', river = '', preflop = ''): ActionSequence => ({
  preflop: actions(preflop),
  flop: actions(flop),
  turn: actions(turn),
  river: actions(river),
})

/** "SRP IP PFR" as the facts that it is made of. */
export function scenarioType(text: string): PostflopScenarioType {
  const [pot, position, action] = text.split(' ')
  return {
    pot: pot as PostflopScenarioType['pot'],
    heroInPosition: position === 'IP',
    heroRaisedLast: action === 'PFR',
  }
}
