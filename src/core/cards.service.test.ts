import { expect, test } from 'vitest'
import { convertAcesTo1, convertAcesTo14, convertCardFormat, convertCardsToCalcCompatible, reformatHand } from './cards'
import { CardsService } from './cards.service'
import { ALL_HANDS, comboIds, type RangeEntry, type StartingHandKey } from './starting-hands'

const EMPTY: RangeEntry = { handType: '', cards: [], percent: 0, weight: 0 }
const rangeOf = (...hands: StartingHandKey[]): RangeEntry[] =>
  Array.from({ length: 169 }, (_, index) =>
    index < hands.length ? { handType: hands[index], cards: comboIds(hands[index]), percent: 0, weight: 1 } : EMPTY,
  )

function shuffledCards(): CardsService {
  const cards = new CardsService()
  cards.shuffleDeck()
  return cards
}

test('a deck deals each card once, then "error"', () => {
  const cards = shuffledCards()
  const dealt = cards.unshuffledDeck.map(() => cards.dealCard())
  expect([...dealt].sort()).toEqual([...cards.unshuffledDeck].sort())
  expect(cards.dealCard()).toBe('error')
})

test('a card that is known to be out is not dealt again', () => {
  const cards = shuffledCards()
  const known = cards.deck[30]
  cards.markCardDealt(known)
  cards.markCardDealt(known)
  cards.markCardDealt('x9')
  expect(cards.cardsDealt).toBe(1)
  expect(cards.unshuffledDeck.slice(1).map(() => cards.dealCard())).not.toContain(known)
})

test('hands from a range avoid the board and each other', () => {
  const cards = shuffledCards()
  const board = Array.from({ length: 5 }, () => cards.dealCard())
  const hands = [1, 2, 3].flatMap(() => cards.dealCardsFromRange(rangeOf(...ALL_HANDS))!)
  expect(new Set([...board, ...hands]).size).toBe(11)
  expect(cards.cardsDealt).toBe(11)
  expect(ALL_HANDS).toContain(cards.handType)
})

test('nothing to deal: an empty range, and one that the table blocks', () => {
  const cards = shuffledCards()
  expect(cards.dealCardsFromRange(rangeOf())).toBeNull()
  expect(cards.handType).toBe('')
  for (const ace of ['c1', 'd1', 'h1']) cards.markCardDealt(ace)
  expect(cards.cardsNotDealt('c14s14')).toBe(false)
  expect(cards.dealCardsFromRange(rangeOf('AA'))).toBeNull()
  expect([cards.handType, cards.cardsDealt]).toEqual(['AA', 3])
})

test('the river hand marks its cards, and a comparison tells a split pot', () => {
  const cards = new CardsService()
  const hand = cards.evaluateHandRiver('h13', 'd13', 's2', 'c7', 'h9', 'c13', 'd3')
  expect([cards.card1Used, cards.card2Used, cards.card3Used, cards.card4Used, cards.card5Used]) //
    .toEqual([true, true, false, true, true])
  expect([cards.yourCard1Used, cards.yourCard2Used]).toEqual([true, false])
  expect([cards.higherHandValue(hand, hand), cards.equalHands]).toEqual([true, true])
  expect(cards.higherHandValue(hand, cards.evaluateHandFlop('c4', 'd4', 's4', 'h4', 'h5'))).toBe(false)
  expect(cards.equalHands).toBe(false)
})

test('cards are written in several ways', () => {
  expect(['c14', 'c13', 'c1'].map(convertAcesTo1)).toEqual(['c1', 'c13', 'c1'])
  expect(['c1', 'c10', 'c14'].map(convertAcesTo14)).toEqual(['c14', 'c10', 'c14'])
  expect(['h2', 'h1', 'c2', 's13', 's14'].map(convertCardFormat)).toEqual([0, 12, 13, 50, 51])
  expect(['h1', 'c14', 'd10', 's9'].map(convertCardsToCalcCompatible)).toEqual(['Ah', 'Ac', 'Td', '9s'])
})

test('a combo is two different cards', () => {
  expect(['h1', 'h1d', 'x1h2', 'h10h10', 'h1d2x'].map(reformatHand)).toEqual(Array(5).fill(null))
  expect(reformatHand('s9h12')).toEqual(['s9', 'h12'])
  expect(comboIds('AKo').slice(0, 4)).toEqual(['c14d13', 'c14h13', 'c14s13', 'd14c13'])
  expect([comboIds('TT').at(-1), comboIds('54s')[0]]).toEqual(['h10s10', 'c5c4'])
  expect(new Set(ALL_HANDS.flatMap(comboIds)).size).toBe(1326)
})
