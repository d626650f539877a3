import { expect, test } from 'vitest'
import { PlayerAction, PlayerRole } from '../../core/actions'
import type { SeatName } from '../../core/seats'
import type { ActionSequence } from '../../strategy/action-sequence'
import { convertToHandHistory, type HandHistoryData } from './hand-history'

const { Bet33, Bet50, Bet66, Call, Check, Fold, Raise2_5bb, Raise3x } = PlayerAction

/** "LJ" to "BB" as a list of seats with what each does; the hero sits in the CO. */
const acts = (...actions: [SeatName, PlayerAction][]) =>
  actions.map(([seat, action]) => ({
    actor: seat === 'CO' ? PlayerRole.Hero : PlayerRole.Villain,
    position: seat,
    action,
  }))

const told = (sequence: Partial<ActionSequence>, hand: Partial<HandHistoryData> = {}) =>
  convertToHandHistory({
    actionSequence: { preflop: [], flop: [], turn: [], river: [], ...sequence },
    heroHand: ['h1', 'd10'],
    boardCards: [],
    heroPosition: 'CO',
    villainPosition: 'BB',
    stackSize: 100,
    ...hand,
  }).split('\n')

/** The hero opens, the big blind calls. */
const opened = acts(['LJ', Fold], ['HJ', Fold], ['CO', Raise3x], ['BTN', Fold], ['SB', Fold], ['BB', Call])

test('an open that nobody answers', () => {
  const [header, ...lines] = told({ preflop: acts(['LJ', Fold], ['HJ', Fold], ['CO', Raise2_5bb]) })
  const time = String.raw`\d{4}/\d\d/\d\d \d\d:\d\d:\d\d`
  expect(header).toMatch(
    new RegExp(
      String.raw`^PokerStars Zoom Hand #25\d{10}:  Hold'em No Limit \(\$0.05/\$0.10\) - ${time} CET \[${time} ET\]$`,
    ),
  )
  expect(lines).toEqual([
    "Table 'Aludra' 6-max Seat #4 is the button",
    'Seat 1: Mike ($10.00 in chips)',
    'Seat 2: Alice ($10.00 in chips)',
    'Seat 3: Hero ($10.00 in chips)',
    'Seat 4: Bob ($10.00 in chips)',
    'Seat 5: Charlie ($10.00 in chips)',
    'Seat 6: Eve ($10.00 in chips)',
    'Charlie: posts small blind $0.05',
    'Eve: posts big blind $0.10',
    '*** HOLE CARDS ***',
    'Dealt to Hero [Ah Td]',
    'Mike: folds',
    'Alice: folds',
    'Hero: raises $0.15 to $0.25',
    'Bob: folds',
    'Charlie: folds',
    'Eve: folds',
    'Uncalled bet ($0.15) returned to Hero',
    'Hero collected $0.25 from pot',
    '*** SUMMARY ***',
    'Total pot $0.25 | Rake $0.00',
    "Seat 1: Mike folded before Flop (didn't bet)",
    "Seat 2: Alice folded before Flop (didn't bet)",
    'Seat 3: Hero collected ($0.25)',
    "Seat 4: Bob (button) folded before Flop (didn't bet)",
    'Seat 5: Charlie (small blind) folded before Flop',
    'Seat 6: Eve (big blind) folded before Flop',
    '',
  ])
})

test.each<[string, [SeatName, PlayerAction][], string[], string[]]>([
  [
    'a call closes the betting, and nobody has won yet',
    [
      ['LJ', Raise3x],
      ['HJ', Fold],
      ['CO', Call],
    ],
    ['Hero: calls $0.25', 'Bob: folds', 'Total pot $0.65 | Rake $0.03', 'Seat 1: Mike', 'Seat 3: Hero'],
    [],
  ],
  [
    'who opened folds to the reraise',
    [
      ['LJ', Raise3x],
      ['HJ', Fold],
      ['CO', Raise3x],
    ],
    ['Hero: raises $0.50 to $0.75', 'Mike: folds', 'Seat 1: Mike folded before Flop'],
    ['Hero collected $0.65 from pot', 'Seat 3: Hero collected ($0.65)'],
  ],
  [
    'a limp is checked by the big blind',
    [
      ['LJ', Fold],
      ['HJ', Fold],
      ['CO', Call],
    ],
    ['Hero: calls $0.10', 'Charlie: folds', 'Eve: checks', 'Total pot $0.25 | Rake $0.01'],
    [],
  ],
  [
    'a fold leaves the pot to the blind',
    [
      ['LJ', Fold],
      ['HJ', Fold],
      ['CO', Fold],
    ],
    ["Seat 3: Hero folded before Flop (didn't bet)"],
    ['Eve collected $0.10 from pot', 'Seat 6: Eve (big blind) collected ($0.10)'],
  ],
])('before the flop: %s', (_, preflop, there, collected) => {
  const lines = told({ preflop: acts(...preflop) })
  expect(lines).toEqual(expect.arrayContaining(there))
  expect(lines.filter(line => line.includes('collected'))).toEqual(collected)
})

test('a hand told up to a bet on the flop', () => {
  const flop = acts(['BB', Check], ['CO', Bet50])
  const lines = told({ preflop: opened, flop }, { boardCards: ['c3', 'd4', 'h9'] })
  const start = lines.indexOf('*** FLOP *** [3c 4d 9h]')
  expect(lines.slice(start, start + 6)).toEqual([
    '*** FLOP *** [3c 4d 9h]',
    'Eve: checks',
    'Hero: bets $0.28',
    '*** SUMMARY ***',
    'Total pot $0.83 | Rake $0.04',
    'Board [3c 4d 9h]',
  ])
})

const BOARD = ['c3', 'd4', 'h9', 's9', 's2']
const toTheRiver = {
  preflop: opened,
  flop: acts(['BB', Check], ['CO', Bet33], ['BB', Raise3x], ['CO', Call]),
  turn: acts(['BB', Check], ['CO', Check]),
  river: acts(['BB', Bet66], ['CO', Call]),
}

test.each([
  ['the better hand wins', ['s1', 'c2'], ['Eve collected $1.37 from pot'], ['', ' and won ($1.37)']],
  ['the hero’s does too', ['s13', 'c12'], ['Hero collected $1.37 from pot'], [' and won ($1.37)', '']],
  [
    'equal hands share',
    ['s1', 'c10'],
    ['Hero collected $0.69 from pot', 'Eve collected $0.68 from pot'],
    [' and won ($0.69)', ' and won ($0.68)'],
  ],
])('at a showdown %s', (_, villainHand, collected, [hero, eve]) => {
  const lines = told(toTheRiver, { villainHand, boardCards: BOARD })
  expect(lines).toEqual(expect.arrayContaining(['Eve: raises $0.36 to $0.54', 'Hero: calls $0.36']))
  expect(lines.filter(line => line.includes('collected'))).toEqual(collected)
  expect(lines).toContain('Total pot $1.37 | Rake $0.06')
  expect(lines.filter(line => line.includes('Hero showed'))).toEqual([`Seat 3: Hero showed [Ah Td]${hero}`])
  expect(lines.filter(line => line.includes('Eve (big blind) showed'))[0].endsWith(`]${eve}`)).toBe(true)
})

test('cards that nobody knows are none that lie on the table', () => {
  for (let n = 0; n < 200; n++) {
    const shown = told(toTheRiver, { boardCards: BOARD }).find(line => line.startsWith('Eve: shows'))!
    const cards = shown.slice('Eve: shows ['.length, -1).split(' ')
    expect(new Set([...cards, 'Ah', 'Td', '3c', '4d', '9h', '9s', '2s']).size).toBe(9)
  }
})
