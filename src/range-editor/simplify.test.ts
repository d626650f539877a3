/*
 * Checks that simplify gives a hand one whole action and keeps the raised and called combos close
 * to the mixed range. Small ranges are compared with exact results, since their combos can be
 * worked out by hand. The last test takes every starting hand and compares sums of combos instead.
 */
import { expect, test } from 'vitest'
import { ALL_HANDS, combosOf, type HandWeights, type StartingHandKey } from '../core/starting-hands'
import { simplify } from './simplify'

/**
 * An offsuit hand has 12 combos, so ten of them at half weight are 60 combos, just what five whole
 * hands give.
 */
const OFFSUIT = ALL_HANDS.filter(hand => hand.endsWith('o'))
const all = (hands: readonly StartingHandKey[], weight: number): HandWeights =>
  Object.fromEntries(hands.map(hand => [hand, weight]))
/**
 * Weighs combos by how often the hand plays: 0.3 of an offsuit hand is 3.6 combos. A hand without
 * a weight counts as 0.
 */
const combosIn = (range: HandWeights) => ALL_HANDS.reduce((sum, hand) => sum + combosOf(hand) * (range[hand] ?? 0), 0)

// After the name come raise and call as given, then raise and call as expected. In the last row
// both actions want 4 × 4 × 0.3 = 4.8 combos. One suited hand of 4 misses that by 0.8, two would
// miss it by 3.2, so one raises, one calls and two fold.
test.each<[string, HandWeights, HandWeights, HandWeights, HandWeights]>([
  ['pure hands stay', { AA: 1, KK: 0.8 }, { QQ: 1 }, { AA: 1, KK: 1 }, { QQ: 1 }],
  ['a hand that hardly plays folds', { AA: 0.19 }, { AA: 0.19 }, {}, {}],
  ['a tie raises', { AKo: 0.5 }, { AKo: 0.5 }, { AKo: 1 }, {}],
  ['half of ten hands that raise half', all(OFFSUIT.slice(0, 10), 0.5), {}, all(OFFSUIT.slice(0, 5), 1), {}],
  [
    'four hands that do a bit of all',
    all(['AKs', 'AQs', 'AJs', 'ATs'], 0.3),
    all(['AKs', 'AQs', 'AJs', 'ATs'], 0.3),
    { AKs: 1 },
    { AQs: 1 },
  ],
])('%s', (_, raise, call, raised, called) => {
  expect(simplify({ raise, call })).toEqual({ raise: raised, call: called })
})

test('a hand that doesn’t get there folds', () => {
  const mixed = { raise: { AA: 1, KK: 1 }, call: { QQ: 1 } }
  // The reaching weight is a threshold, no factor: AA at 0.4 still raises with weight 1. QQ at
  // 0.0009 is below 0.001 and folds like KK, which is missing.
  expect(simplify(mixed, { AA: 0.4, QQ: 0.0009 })).toEqual({ raise: { AA: 1 }, call: {} })
  // An empty range is not the same as none: here no hand gets there, without the argument every
  // hand would.
  expect(simplify(mixed, {})).toEqual({ raise: {}, call: {} })
})

test('a mixed range keeps the number of its combos', () => {
  // The first half folds 45% of the time, the second never folds, so both groups of hands that
  // simplify balances take part.
  const half = ALL_HANDS.length / 2
  const raise = Object.fromEntries(ALL_HANDS.map((hand, place) => [hand, place < half ? 0.3 : 0.6]))
  const call = Object.fromEntries(ALL_HANDS.map((hand, place) => [hand, place < half ? 0.25 : 0.4]))
  const pure = simplify({ raise, call })
  // 4 combos are one suited hand, the smallest there is.
  expect(Math.abs(combosIn(pure.raise) - combosIn(raise))).toBeLessThan(4)
  expect(Math.abs(combosIn(pure.call) - combosIn(call))).toBeLessThan(4)
})
