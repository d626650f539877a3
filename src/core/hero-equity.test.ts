/*
 * Checks `heroEquity` against a slow second count and against fixed figures. `equity` and
 * `countPlainly` take the same texts and ranges, so a case that uses both needs no expected
 * number. Ranges before the flop have theirs written down, and a lone turn card is only held to a
 * tolerance because its boards are drawn at random.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { parseCard, type CardNumber } from './cards'
import { ClassEquities } from './class-equities'
import { COMBOS, gridPlaceOf } from './combos'
import { heroEquity, type Holding } from './hero-equity'
import { strengthOfSeven } from './seven-cards'
import { ALL_HANDS, type HandWeights } from './starting-hands'

const classEquities = new ClassEquities(readFileSync('src/assets/preflopRanges/equities.bin'))

/**
 * Splitting an empty text gives one empty string. The filter drops it, so '' stands for an empty
 * board.
 */
const cards = (text: string): CardNumber[] => text.split(' ').filter(Boolean).map(parseCard)
/** "Ah Kd" is a hand, { AA: 1 } a range. */
const side = (holding: string | HandWeights): Holding =>
  typeof holding === 'string' ? { cards: cards(holding) } : { range: holding }
const equity = (board: string, hero: string | HandWeights, villain: string | HandWeights): Promise<number> =>
  heroEquity({ board: cards(board), hero: side(hero), villain: side(villain) }, async () => classEquities)

/**
 * A range gives each of its combos the full weight of the class: AA at 0.5 is six combos of 0.5.
 * Weights of 0.03 or less are kept here but dropped by `heroEquity`, so cases that compare the two
 * need larger ones.
 */
const combosOf = (holding: Holding): { combo: readonly CardNumber[]; weight: number }[] =>
  'cards' in holding
    ? [{ combo: holding.cards, weight: 1 }]
    : COMBOS.map(combo => ({ combo, weight: holding.range[ALL_HANDS[gridPlaceOf(combo)]] ?? 0 })).filter(
        ({ weight }) => weight > 0,
      )

/** The same by playing every pair of hands on every board, one after the other. */
function countPlainly(board: string, hero: string | HandWeights, villain: string | HandWeights): number {
  let met = 0
  let won = 0
  const play = (
    known: CardNumber[],
    deck: CardNumber[],
    mine: readonly CardNumber[],
    theirs: readonly CardNumber[],
    weight: number,
  ) => {
    if (known.length < 5) {
      // Only the cards after the chosen one are passed on, so each board comes up once and not in
      // every order. Two hands on a flop leave 45 cards and so 990 boards.
      deck.forEach((card, place) => play([...known, card], deck.slice(place + 1), mine, theirs, weight))
      return
    }
    const [a, b, c, d, e] = known
    const difference =
      strengthOfSeven(a, b, c, d, e, mine[0], mine[1]) - strengthOfSeven(a, b, c, d, e, theirs[0], theirs[1])
    met += weight
    won += weight * (difference === 0 ? 0.5 : difference > 0 ? 1 : 0)
  }
  const known = cards(board)
  for (const mine of combosOf(side(hero))) {
    for (const theirs of combosOf(side(villain))) {
      const out = [...known, ...mine.combo, ...theirs.combo]
      const weight = mine.weight * theirs.weight
      // Hands that share a card with each other or the board can't meet. If that rules out every
      // pair, `met` stays 0 and the result is NaN.
      if (new Set(out).size < out.length) continue
      const deck = Array.from({ length: 52 }, (_, card) => card).filter(card => !out.includes(card))
      play(known, deck, mine.combo, theirs.combo, weight)
    }
  }
  return won / met
}

const MIXED: HandWeights = { AA: 1, AKs: 0.5, T9s: 0.25, '98o': 0.4, '22': 1 }
const TIGHT: HandWeights = { AA: 0.3, KQs: 1, '76s': 1, A5o: 0.1 }

test.each([
  ['a rainbow flop', 'Th 7c 2s', MIXED, TIGHT],
  ['a paired flop in one suit', 'Ts 9s 5s', TIGHT, MIXED],
  ['a flop with two of a suit against a known hand', 'Ah 9h 8c', 'Kh Qh', MIXED],
  ['a known hand against the hero', 'Ah 9h 8c', MIXED, 'Th 2h'],
  ['two hands on a flop', 'Ah 9h 8c', 'Th 2h', 'Ad 3d'],
  ['a turn', 'Ah 9h 8h 7h', MIXED, TIGHT],
  ['a river that may be the best hand of both', 'Ah Kh 8h 7h 2h', MIXED, TIGHT],
  ['a river of four aces', 'Ah Ad Ac As 2h', { KQs: 1, '76s': 1 }, { AKs: 1, KK: 0.5 }],
])('%s: every hand meets every other on every board', async (_, board, hero, villain) => {
  expect(await equity(board, hero, villain)).toBeCloseTo(countPlainly(board, hero, villain), 9)
})

test.each([
  ['Ah As', 'Kh Kd'],
  ['Ah Kh', 'Qs Qd'],
  ['7h 2s', '7d 2c'],
])('%s against %s before the flop, on every board', async (hero, villain) => {
  expect(await equity('', hero, villain)).toBeCloseTo(countPlainly('', hero, villain), 9)
})

test.each([
  [{ AA: 1 }, { KK: 1 }, 0.81946],
  [{ AKs: 1 }, { QQ: 1 }, 0.46049],
  [{ AKo: 1 }, { QQ: 1 }, 0.43242],
  [{ AKo: 1 }, { '22': 1 }, 0.47351],
  [{ AA: 1 }, { '72o': 1 }, 0.882],
  ['Ah As', { KK: 0.2 }, 0.81946],
  [{ KK: 1 }, 'Ah As', 1 - 0.81946],
  // Six pairs of kings against one of aces, and each of these one against six.
  [{ AA: 1, KK: 1 }, { AA: 1 }, (6 * 0.5 + 36 * (1 - 0.81946)) / 42],
])('ranges before the flop: %o against %o', async (hero, villain, expected) => {
  expect(await equity('', hero, villain)).toBeCloseTo(expected, 4)
})

test('one turn card alone: random boards come near to all boards', async () => {
  // Ts on the board leaves three combos of JTs, each with 178,365 ways to fill the board.
  const expected = countPlainly('Ts', 'Ah Ad', { JTs: 1 })
  // Five times the error that the random boards leave.
  expect(Math.abs((await equity('Ts', 'Ah Ad', { JTs: 1 })) - expected)).toBeLessThan(0.03)
})

test('what is played with 3 % or less does not count', async () => {
  // The limit itself is out: 0.03 is dropped and 0.031 stays. With one class left its weight
  // cancels out, so AA at 0.5 or 0.031 gives the same as at 1.
  expect(await equity('', { AA: 0.5, '72o': 0.03 }, { KK: 1 })).toBeCloseTo(0.81946, 4)
  expect(await equity('Th 7c 2s', { AA: 0.031, '72o': 0.03 }, 'Kh Kd')).toBeCloseTo(
    await equity('Th 7c 2s', { AA: 1 }, 'Kh Kd'),
    9,
  )
})

// After Ah Ad 2c the only pair of aces left is As Ac, which can't meet itself. Elsewhere the known
// cards leave a single ace, or the weight is too low to count.
test.each([
  ['', { AA: 0.03 }, { KK: 1 }],
  ['Ah Ad Ac', { AA: 1 }, { KK: 1 }],
  ['Ah Ad 2c', { AA: 0.7 }, { AA: 0.3 }],
  ['Ah Ad 2c', 'As Kd', { AA: 1 }],
  ['Ah', { AA: 1 }, 'As Ad'],
])('on "%s" no hand of %o can meet one of %o', async (board, hero, villain) => {
  expect(await equity(board, hero, villain)).toBeNaN()
})
