import { cardName, type CardFace } from '../core/cards'
import { showChips, type PokerTable } from './poker-table'

const cardsIn = (faces: readonly CardFace[]): string => faces.flatMap(face => cardName(face) ?? []).join(', ')

/** What a screen reader says when a question comes up: the open hands, the board, the pot, the hand's story, the bet. */
export function spokenTable({ seats, board, pot = '', lines = [] }: PokerTable): string {
  const open = seats.map(({ label, cards }) => [label, cardsIn(cards)])
  const facts = [...open, ['Board', cardsIn(board)], ['Pot', pot]].filter(([, fact]) => fact)
  const bets = seats.filter(({ streetBet }) => streetBet)
  const [highest] = bets.sort((one, other) => other.streetBet! - one.streetBet!)
  const bet = highest ? [`${highest.label} bet ${showChips(highest.streetBet!)}.`] : []
  return [...facts.map(([name, fact]) => `${name}: ${fact}.`), ...lines, ...bet].join(' ')
}
