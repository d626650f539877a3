import { PlayerAction, PlayerRole } from '../src/core/actions'
import type { CardId } from '../src/core/cards'
import { TablePosition } from '../src/core/seats'
import { cardToNumber } from '../src/core/starting-hands'
import type { ActionSequence, ActionSequenceEntry } from '../src/strategy/action-sequence'

/** "Ah Td" as cards, the ace written 14. */
export const cards = (text: string): CardId[] => text.split(' ').map(([rank, suit]) => suit + cardToNumber(rank))

/** "v Check, h Bet33": the villain in the big blind checks, the hero on the button bets. */
export const actions = (text: string): ActionSequenceEntry[] =>
  text
    .split(', ')
    .filter(Boolean)
    .map(entry => {
      const [actor, action] = entry.split(' ') as ['h' | 'v', keyof typeof PlayerAction]
      const player =
        actor === 'h'
          ? { actor: PlayerRole.Hero, position: TablePosition.BTN }
          : { actor: PlayerRole.Villain, position: TablePosition.BB }
      return { ...player, action: PlayerAction[action] }
    })

/** The streets after the flop in order, then what came before it. */
export const hand = (flop: string, turn = '', river = '', preflop = ''): ActionSequence => ({
  preflop: actions(preflop),
  flop: actions(flop),
  turn: actions(turn),
  river: actions(river),
})
