import { expect, test } from 'vitest'
import { applyQueryParams } from './address'
import { calculate, findCloseFlop, getEquityMode, outsOf, questionOf, whatIsMissing } from './calculation'
import { clearRange } from './side-range'
import { changeRange, firstSituation, type Situation } from './situation'

function open(query: string): Situation {
  const parameters = new URLSearchParams(query)
  return applyQueryParams(firstSituation(), name => parameters.get(name) ?? '')
}

const HANDS = 'hero=h1,h13&villain=s12,d12'

test.each([
  ['', 'You need to select your cards or range.'],
  ['hero=h1&villain=s12,d12', 'You need to select your cards or range.'],
  ['heroMode=range&villain=s12', "You need to select Villain's cards or range."],
  [`${HANDS}&board=c2,c3`, 'You need to select at least three board cards.'],
  ['heroMode=range&villain=s12,d12&heroScenario=Empty Range', 'Select a range that is not empty.'],
  ['heroPack=Home game&villain=s12,d12', 'Your own range has not been loaded yet.'],
  [HANDS, undefined],
  [`${HANDS}&board=c2,c3,c4`, undefined],
])('"%s" lacks: %s', (query, message) => {
  expect(whatIsMissing(open(query))).toBe(message)
})

test('the range of a side that shows cards may be empty', () => {
  expect(whatIsMissing(changeRange(open(`${HANDS}`), 'villain', clearRange))).toBeUndefined()
})

test('a turn or river card without the cards before it counts for ranges only', () => {
  const onBoard = (query: string, cards: Situation['cards']) => {
    const situation = open(query)
    return questionOf({ ...situation, cards: { ...situation.cards, ...cards } }).board
  }
  const flop = { boardCard1: 'h2', boardCard2: 'h3', boardCard3: 'h4' }
  expect(onBoard(HANDS, { boardCard4: 'h5' })).toEqual([])
  expect(onBoard(HANDS, { ...flop, boardCard5: 'h6' })).toEqual([0, 1, 2])
  expect(onBoard('heroMode=range&villain=s12,d12', { boardCard4: 'h5' })).toEqual([3])
  expect(onBoard('heroMode=range&villain=s12,d12', { ...flop, boardCard5: 'h6' })).toEqual([0, 1, 2, 4])
})

test.each([
  [HANDS, 'hand_vs_hand'],
  ['heroMode=range&villain=s12,d12', 'hand_vs_range'],
  ['heroMode=range&villainMode=range', 'range_vs_range'],
])('%s is %s', (query, mode) => {
  expect(getEquityMode(open(query))).toBe(mode)
})

test.each([
  ['hero=h1,h13&villain=s12,d12&board=h2,h9,c12', 'Villain', 'h3 h4 h5 h6 h7 h8 h10 h11'],
  ['hero=s12,d12&villain=h1,h13&board=h2,c9,c11,d3', 'Hero', 's1 s13 d1 d13 c1 c13'],
  // A tie counts for the hero, now and on the next card.
  ['hero=h1,s4&villain=d1,c4&board=c1,c9,c13', 'Hero', 'c2 c3 c5 c6 c7 c8 c10 c11 c12'],
  ['hero=h2,d3&villain=s4,c4&board=s10,h11,d12,c13', 'Villain', 's1 s9 h1 h9 d1 d9 c1 c9'],
])('outs of %s', (query, currentBestHand, outsCards) => {
  expect(outsOf(open(query))).toEqual({ currentBestHand, outsCards: outsCards.split(' ') })
})

test('no outs before the flop, on the river and with a range', () => {
  expect(outsOf(open(HANDS))).toBeUndefined()
  expect(outsOf(open(`${HANDS}&board=h2,h3,h4,h5,h6`))).toBeUndefined()
  expect(outsOf(open('hero=h1,h13&villainMode=range&board=h2,h3,h4'))).toBeUndefined()
})

test('the equity is shown as it is, not as it was rounded to a tenth', async () => {
  const result = await calculate(open(HANDS), { startEquityCalculation: async () => 0.4849 })
  expect([result!.yourHandBetter, result!.yourHandBetterInteger]).toEqual([48.5, 48])
})

test.each([
  [[50, 42, 58, 52.9, 47.1, 53, 60], 53],
  [[42.1, 60], 42.1],
  [[], 50],
])('flops with %o: the search ends at %d', async (answers, found) => {
  let asked = 0
  const startEquityCalculation = async () => (answers[asked++] ?? 50) / 100
  const result = await findCloseFlop(open(HANDS), { startEquityCalculation })
  expect(result?.yourHandBetter).toBe(found)
  expect(Object.keys(result!.of.cards)).toHaveLength(7)
  expect(asked).toBe(answers.length > 0 ? answers.indexOf(found) + 1 : 500)
})
