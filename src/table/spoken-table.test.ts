import { expect, test } from 'vitest'
import type { TableSeat } from './poker-table'
import { spokenTable } from './spoken-table'

const seat = (label: string, more: Partial<TableSeat>): TableSeat => ({
  cssClass: 'bottomPlayer',
  label,
  active: true,
  cards: ['bc'],
  ...more,
})

test('a question tells the cards that lie open, and the highest bet', () => {
  const beforeFlop = [
    seat('SB', { cards: ['h1', 's13'], streetBet: 0.5 }),
    seat('BB', { streetBet: 1 }),
    seat('LJ', { cards: ['noCard'] }),
    seat('CO', { streetBet: 2.5 }),
  ]
  expect(spokenTable({ players: 6, seats: beforeFlop, board: [] })).toBe(
    'SB: Ace of hearts, King of spades. CO bet 2.5.',
  )
  const onFlop = [seat('BB', { cards: ['h1', 's13'] }), seat('CO', {})]
  const lines = ['CO raised.', 'You called in BB.']
  expect(spokenTable({ players: 6, seats: onFlop, board: ['c2', 'd3', 'c4'], pot: '5.5', lines })).toBe(
    'BB: Ace of hearts, King of spades. Board: 2 of clubs, 3 of diamonds, 4 of clubs. Pot: 5.5. CO raised. You called in BB.',
  )
})
