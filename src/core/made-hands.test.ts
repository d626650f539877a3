/*
 * Checks how hands are read, named and compared, and which cards make them. Most cases go through
 * `hand`, which turns a text of cards into a `HandValue`; the last table asks `cardsInBestHand`
 * directly, since there the order of the cards matters.
 */
import { expect, test } from 'vitest'
import {
  cardsInBestHand,
  checkBestHandEqualHandValues,
  compareHands,
  evaluateHand,
  getShowdownHandDescription,
  handValueToString,
} from './made-hands'

const hand = (cards: string) => evaluateHand(...cards.split(' '))

// An ace may be written as 1 or 14. In the sequence it is 1 only in the five-high straight.
test.each([
  ['h1 c2 d3 s4 h5', 'Straight', 'Straight, Five high', [5, 4, 3, 2, 1]],
  ['h14 h2 h3 h4 h5', 'Straight Flush', 'Straight Flush, Five high', [5, 4, 3, 2, 1]],
  ['s1 s13 s12 s11 s10 d1', 'Straight Flush', 'Royal Flush', [14, 13, 12, 11, 10]],
  ['s13 h13 d13 c13 d5 h5 c5', 'Four of a Kind', 'Four Kings', [13, 13, 13, 13, 5]],
  ['s3 h3 d3 c13 d13 h2', 'Full House', 'Full House, Threes full of Kings', [3, 3, 3, 13, 13]],
  ['s3 s6 s9 s13 s12 s2 h1', 'Flush', 'Flush, King high', [13, 12, 9, 6, 3]],
  ['s3 h3 d3 c13 d1', 'Three of a Kind', 'Three Threes', [3, 3, 3, 14, 13]],
  ['s13 h13 d5 c5 d2 h2 c1', 'Two Pair', 'Two Pair, Kings and Fives', [13, 13, 5, 5, 14]],
  ['s6 h6 d1 c9 d4', 'Pair', 'Pair of Sixs, Ace kicker', [6, 6, 14, 9, 4]],
  ['s6 h8 d1 c9 d4', 'High Card', 'Ace High', [14, 9, 8, 6, 4]],
])('%s', (cards, name, description, sequence) => {
  const value = hand(cards)
  expect([handValueToString(value.value), getShowdownHandDescription(value), value.sequence]) //
    .toEqual([name, description, sequence])
})

test('a hand that is none has a name too', () => {
  // `Number` hides the 9 from the type check, so a value without a wording can be passed.
  expect([handValueToString(Number('9')), getShowdownHandDescription(undefined)]).toEqual([
    'Unknown Hand',
    'Unknown Hand',
  ])
})

test('hands are compared rank by rank, whatever their suits', () => {
  expect(compareHands(hand('h13 h12 h11 h10 h9'), hand('s1 s2 s3 s4 s5'))).toBeGreaterThan(0)
  // Kings, five and four are equal, so the last rank decides: 2 - 3 is below 0.
  expect(compareHands(hand('h13 d13 h5 h4 h2'), hand('s13 c13 s5 c4 s3'))).toBeLessThan(0)
  expect(compareHands(hand('h13 d13 h5 h4 h2'), hand('s13 c13 s5 c4 s2'))).toBe(0)
})

test('the best of three is shared only by those who have it', () => {
  const [pair, samePair, flush, sameFlush] = [
    'h2 c2 d5 s9 s11',
    'd2 s2 c5 h9 h11',
    's2 s5 s9 s11 s13',
    'h2 h5 h9 h11 h13',
  ].map(hand)
  expect(checkBestHandEqualHandValues(pair, samePair, flush)).toBe(false)
  // The equal flushes are not side by side in the arguments, so this holds only if the hands are
  // sorted first.
  expect(checkBestHandEqualHandValues(flush, pair, sameFlush)).toBe(true)
})

// The first five cards are the board and the last two the hole cards; 1 marks a card that is used.
// In the second case the 2 on the board and the 3 in the hand are left out, which is '56' in
// `LEFT_OUT`.
test.each([
  ['the board plays', 'h10 c11 d12 s13 h1 c2 d3', '11111 00'],
  ['one hole card, and the lowest board card goes', 'h10 c11 d12 s13 h2 d3 c1', '11110 01'],
  ['both, where one would do as well', 'c5 d6 s7 h8 d2 s9 h5', '01110 11'],
  ['the first of two hole cards that do the same', 'c13 d13 s13 h13 d2 s1 h1', '11110 10'],
])('the cards that make the hand: %s', (_, cards, used) => {
  const flags = cardsInBestHand(cards.split(' ')).map(Number).join('')
  expect(`${flags.slice(0, 5)} ${flags.slice(5)}`).toBe(used)
})
