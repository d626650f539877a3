import { expect, test } from 'vitest'
import {
  cardsIn,
  clearAll,
  dealFlop,
  firstSituation,
  isSameTable,
  pickCard,
  setActiveCard,
  showCards,
  showRange,
  SLOTS,
  usedCards,
  type Situation,
} from './situation'

const pick = (situation: Situation, ...cards: string[]): Situation => cards.reduce(pickCard, situation)

test('picked cards fill one place after the other, and a taken card fills none', () => {
  const dealt = pick(setActiveCard(firstSituation(), 'heroCard1'), 'h1', 'h13', 'h1', 's2', 'c2', 'd9')
  expect(cardsIn(dealt, SLOTS)).toEqual(['h1', 'h13', 's2', 'c2', 'd9'])
  expect(dealt.active).toBe('boardCard2')
})

test('a card that is replaced or taken off can be picked again', () => {
  const replaced = pick(setActiveCard(pick(firstSituation(), 'h1'), 'boardCard1'), 'h2')
  expect(replaced.cards).toEqual({ boardCard1: 'h2' })
  const emptied = setActiveCard(setActiveCard(replaced, 'boardCard1'), 'boardCard1')
  expect([emptied.cards, emptied.active]).toEqual([{}, 'boardCard1'])
  expect(usedCards(pick(emptied, 'h1'))).toEqual(new Set(['h1']))
})

test.each([
  ['two hands', (situation: Situation) => situation, ['villainCard1', 'boardCard1', 'heroCard1']],
  [
    'a range as villain',
    (situation: Situation) => showRange(situation, 'villain'),
    ['boardCard1', 'boardCard1', 'heroCard1'],
  ],
  [
    'a range as hero',
    (situation: Situation) => showRange(situation, 'hero'),
    ['villainCard1', 'boardCard1', 'villainCard1'],
  ],
  [
    'two ranges',
    (situation: Situation) => showRange(showRange(situation, 'villain'), 'hero'),
    ['boardCard1', 'boardCard1', 'boardCard1'],
  ],
])('with %s no hidden place takes a card', (_, prepare, [afterHero, afterVillain, afterBoard]) => {
  const situation = prepare(firstSituation())
  const nextAfter = (slot: 'heroCard2' | 'villainCard2' | 'boardCard5') =>
    pick({ ...situation, active: slot }, 's5').active
  if (!situation.hero.isRange) expect(nextAfter('heroCard2')).toBe(afterHero)
  if (!situation.villain.isRange) expect(nextAfter('villainCard2')).toBe(afterVillain)
  expect(nextAfter('boardCard5')).toBe(afterBoard)
})

test('a range takes the place of its cards, is kept while cards show, and survives "Clear"', () => {
  const cards = pick(setActiveCard(firstSituation(), 'heroCard1'), 'h1', 'h13', 's2')
  const range = showRange(cards, 'hero')
  expect([range.cards, range.active, range.hero.isRange]).toEqual([{ villainCard1: 's2' }, 'hero', true])
  expect(isSameTable(range, showRange(range, 'hero'))).toBe(true)

  const back = showCards(range)
  expect([back.active, back.hero.isRange, back.hero.range]).toEqual(['heroCard1', false, range.hero.range])

  const cleared = clearAll(range)
  expect([cleared.cards, cleared.active, cleared.hero]).toEqual([{}, 'boardCard1', range.hero])
})

test('a random flop takes the whole board away and none of the hands', () => {
  const hands = pick(setActiveCard(firstSituation(), 'heroCard1'), 'h1', 'h13', 's2', 'c2')
  for (let deal = 0; deal < 100; deal++) {
    const flop = dealFlop(pick(hands, 'd3', 'd4', 'd5', 'd6', 'd7'))
    expect([usedCards(flop).size, flop.cards.boardCard4, flop.active]).toEqual([7, undefined, 'boardCard4'])
    expect(flop.cards).toMatchObject(hands.cards)
  }
})
