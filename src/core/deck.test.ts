/*
 * Checks the deck and the card notations it depends on. The deck is shuffled, so the tests compare
 * sets and counts instead of particular cards: whatever is dealt, marked or drawn from a range
 * must leave the rest of the 52 behind. The later tests fix how aces, card numbers and combos are
 * written, which the deck needs in order to recognise a card of a combo among those dealt.
 */
import { expect, test } from 'vitest'
import {
  ALL_CARDS,
  convertAcesTo1,
  convertAcesTo14,
  convertCardFormat,
  convertCardsToCalcCompatible,
  reformatHand,
} from './cards'
import { Deck } from './deck'
import { ALL_HANDS, comboIds, rangeEntries, type RangeEntry, type StartingHandKey } from './starting-hands'

const rangeOf = (...hands: StartingHandKey[]): RangeEntry[] =>
  rangeEntries(Object.fromEntries(hands.map(hand => [hand, 1])))

test('a deck deals each card once', () => {
  const dealt = new Deck().dealCards(52)
  expect([...dealt].sort()).toEqual([...ALL_CARDS].sort())
})

test('a card that is known to be out is not dealt again', () => {
  const deck = new Deck()
  const known = deck.cardsLeft[30]
  deck.markCardDealt(known)
  // Neither a repeated card nor an unknown one may move the border between dealt and left. The
  // search starts behind the dealt cards, finds nothing and changes nothing, so 51 remain.
  deck.markCardDealt(known)
  deck.markCardDealt('x9')
  expect(deck.cardsLeft).toHaveLength(51)
  expect(deck.dealCards(51)).not.toContain(known)
})

test('hands from a range avoid the board and each other', () => {
  const deck = new Deck()
  const board = deck.dealCards(5)
  // Three hands of two cards and the board make 11 different cards, which leaves 41.
  const hands = [1, 2, 3].flatMap(() => deck.dealCardsFromRange(rangeOf(...ALL_HANDS))!)
  expect(new Set([...board, ...hands]).size).toBe(11)
  expect(deck.cardsLeft).toHaveLength(41)
})

test('nothing to deal: an empty range, and one that the table blocks', () => {
  const deck = new Deck()
  expect(deck.dealCardsFromRange(rangeOf())).toBeNull()
  // With three aces gone no pair of aces is possible, so every try is blocked. The failed tries
  // must not take cards: 52 - 3 = 49.
  for (const ace of ['c1', 'd1', 'h1']) deck.markCardDealt(ace)
  // The combo writes its aces as 14 and the deck as 1; without the conversion c14 would look
  // undealt.
  expect(deck.cardsNotDealt('c14s14')).toBe(false)
  expect(deck.dealCardsFromRange(rangeOf('AA'))).toBeNull()
  expect(deck.cardsLeft).toHaveLength(49)
})

test('cards are written in several ways', () => {
  expect(['c14', 'c13', 'c1'].map(convertAcesTo1)).toEqual(['c1', 'c13', 'c1'])
  expect(['c1', 'c10', 'c14'].map(convertAcesTo14)).toEqual(['c14', 'c10', 'c14'])
  // Thirteen numbers to a suit, from the deuce up to the ace: h1 is 12, c2 is 13, and the ace of
  // spades is 51.
  expect(['h2', 'h1', 'c2', 's13', 's14'].map(convertCardFormat)).toEqual([0, 12, 13, 50, 51])
  expect(['h1', 'c14', 'd10', 's9'].map(convertCardsToCalcCompatible)).toEqual(['Ah', 'Ac', 'Td', '9s'])
})

test('a combo is two different cards', () => {
  // In turn: one card, a second card without a rank, an unknown suit, the same card twice, and
  // trailing text.
  expect(['h1', 'h1d', 'x1h2', 'h10h10', 'h1d2x'].map(reformatHand)).toEqual(Array(5).fill(null))
  expect(reformatHand('s9h12')).toEqual(['s9', 'h12'])
  expect(comboIds('AKo').slice(0, 4)).toEqual(['c14d13', 'c14h13', 'c14s13', 'd14c13'])
  expect([comboIds('TT').at(-1), comboIds('54s')[0]]).toEqual(['h10s10', 'c5c4'])
  // 13 pairs of 6 combos, 78 suited hands of 4 and 78 offsuit hands of 12 make 1,326, so no combo
  // belongs to two hands.
  expect(new Set(ALL_HANDS.flatMap(comboIds)).size).toBe(1326)
})
