import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { convertCardFormat, getFirstCard, getSecondCard } from './cards'
import { ClassEquities } from './class-equities'
import { continuesOnFlop, DrawFilter, drawValue, DrawValue } from './draw-filter'
import {
  evaluateHandvsHandEquity,
  evaluateHandvsHandEquityPreflop,
  evaluateHandvsRangeEquity,
  evaluateHandvsRangeEquityPreflop,
} from './equity'
import { compareHands, evaluateHand } from './made-hands'
import { comboIds, type RangeEntry, type StartingHandKey } from './starting-hands'

const rangeOf = (weights: Partial<Record<StartingHandKey, number>>, dead: string[] = []): RangeEntry[] =>
  (Object.keys(weights) as StartingHandKey[]).map(handType => ({
    handType,
    cards: comboIds(handType).filter(combo => !dead.some(card => combo.includes(card))),
    percent: 0.45,
    weight: weights[handType]!,
  }))

test.each([
  ['Ah As', 'Kh Kd', 81.9],
  ['Ah Kh', 'Qs Qd', 46.2],
  ['7h 2s', '7d 2c', 50],
])('%s against %s before the flop', (hero, villain, equity) => {
  expect(evaluateHandvsHandEquityPreflop(hero.split(' '), villain.split(' '))).toBe(equity)
})

test.each([
  ['Td 7c 2s', 'Ah Ad', 'Kh Ks', 91.6],
  ['Td 7c 2s 3h', 'Ah Ad', 'Kh Ks', 95.5],
  ['Td 7c 2s 3h Kd', 'Ah Ad', 'Kh Ks', 0],
  ['Td Jd Qd Kd Ad', '2h 2c', 'Kh Ks', 50],
])('on %s every runout counts', (board, hero, villain, equity) => {
  expect(evaluateHandvsHandEquity(board.split(' '), hero.split(' '), villain.split(' '))).toBe(equity)
})

test('a card can lie in one place only', () => {
  const flop = ['Td', '7c', '2s']
  expect(() => evaluateHandvsHandEquity(flop, ['Ah', 'Ad'], ['Ah', 'Ks'])).toThrow('dealt twice')
  expect(() => evaluateHandvsHandEquity(flop, ['Ah', 'Td'], ['Kh', 'Ks'])).toThrow('dealt twice')
  expect(() => evaluateHandvsHandEquity(flop, ['Ah', 'Ad'], ['Kh', 'Kh'])).toThrow('dealt twice')
  expect(() => evaluateHandvsHandEquity(['Td'], ['Ah', 'Ad'], ['Kh', 'Ks'])).toThrow('board')
})

test('against a range, on the turn, as one would count it by hand', () => {
  const board = ['d10', 'c7', 's2', 'd9']
  const hero = ['d1', 'd8']
  const dead = [...board, 'd14', 'd8']
  const range = rangeOf({ AA: 1, KTs: 0.5, '98s': 0.25, '22': 1 }, dead)
  const deck = ['c', 'd', 'h', 's'].flatMap(suit => Array.from({ length: 13 }, (_, rank) => suit + (rank + 1)))
  let sum = 0
  let weights = 0
  for (const { cards, weight } of range) {
    for (const combo of cards) {
      const villain = [getFirstCard(combo), getSecondCard(combo)]
      const known = [...board, ...hero, ...villain].map(convertCardFormat)
      const rivers = deck.filter(card => !known.includes(convertCardFormat(card)))
      const points = rivers.map(river =>
        Math.sign(compareHands(evaluateHand(...board, river, ...hero), evaluateHand(...board, river, ...villain))),
      )
      const equity = points.reduce((total, point) => total + 50 * (point + 1), 0) / rivers.length
      sum += weight * (Math.round(equity * 10) / 10)
      weights += weight
    }
  }
  expect(evaluateHandvsRangeEquity(board, range, hero)).toBe(Math.round((10 * sum) / weights) / 10)
})

test('ranges before the flop, and empty ones', () => {
  const equities = new ClassEquities(readFileSync('src/assets/preflopRanges/equities.bin'))
  expect(evaluateHandvsRangeEquityPreflop(rangeOf({ KK: 1 }), ['h1', 's1'], equities)).toBe(82)
  expect(evaluateHandvsRangeEquityPreflop([], ['h1', 's1'], equities)).toBeNaN()
})

test.each([
  [DrawFilter.All, [6, 4, 3, 4]],
  [DrawFilter.DontCalculate, [6, 4, 3, 4]],
  [DrawFilter.MidPairStrongDraw, [0, 1, 3, 1]],
  [DrawFilter.BottomPairGutshot, [6, 1, 3, 4]],
  [undefined, [0, 1, 0, 1]],
])('what filter %s leaves of a range on a flop', (filter, left) => {
  const flop = ['h13', 'h9', 'd2']
  const range = rangeOf({ '55': 1, AQs: 1, '98s': 1, JTs: 1 }, flop)
  expect(range.map(({ cards }) => cards.filter(combo => continuesOnFlop(flop, combo, filter)).length)).toEqual(left)
})

test.each([
  ['h2 h5 h9 h13 c1', DrawValue.StrongDraw],
  ['h5 c6 d7 s8 h13', DrawValue.StrongDraw],
  ['h3 c5 d6 s7 h9', DrawValue.StrongDraw],
  ['h11 c12 d13 s14 h5', DrawValue.Gutshot],
  ['h2 c3 d4 s9 h14', DrawValue.Gutshot],
  ['h2 c3 d4 s9 h1', DrawValue.StrongDraw],
  ['h2 c2 d4 s9 h12', DrawValue.NoDraw],
])('%s is a draw worth %i', (cards, value) => {
  expect(drawValue(...cards.split(' '))).toBe(value)
})
