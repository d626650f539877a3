import { expect, test } from 'vitest'
import { addressOf, applyQueryParams } from './address'
import { firstSituation, showRange, type Situation } from './situation'

function open(query: string, situation: Situation = firstSituation()): Situation {
  const parameters = new URLSearchParams(query)
  return applyQueryParams(situation, name => parameters.get(name) ?? '')
}

const HERO_RANGE = 'heroMode=range&heroPack=Cash - 100 bb Simple&heroAction=Opens'

test.each([
  ['', ''],
  ['hero=h1,h13,s2', 'heroMode=cards&hero=h1,h13'],
  ['hero= h1 ,, h13 ', 'heroMode=cards&hero=h1,h13'],
  ['hero=h1,h1&villain=h1,s2&board=c2,d2,s2,h14,x3', 'heroMode=cards&hero=h1&board=c2,d2,s2'],
  ['board=c1,c2,c3,c4,c5,c6', 'board=c1,c2,c3,c4,c5'],
  ['heroMode=RANGE&hero=h1,h13', `${HERO_RANGE}&heroScenario=OpenLJ`],
  ['heroScenario=OpenCO', `${HERO_RANGE}&heroScenario=OpenCO`],
  [
    'villainPack=MTT - 20 bb KVX&villainAction=3bet&villainScenario=3BetBTNvsCO&board=s1',
    'villainMode=range&villainPack=MTT - 20 bb KVX&villainAction=3bet&villainScenario=3BetBTNvsCO&board=s1',
  ],
  ['heroPack=Home game', 'heroMode=range&heroPack=Home game&heroAction=Opens&heroScenario=OpenLJ'],
])('"%s" opens "%s"', (query, written) => {
  const address = addressOf(open(query))
  expect(
    Object.entries(address)
      .map(([name, value]) => `${name}=${value}`)
      .join('&'),
  ).toBe(written)
})

test('what the next tap changes', () => {
  expect(open('heroMode=range&villainMode=range').active).toBe('hero')
  expect(open('villainMode=range').active).toBe('villain')
  expect(open('hero=h1', showRange(firstSituation(), 'hero')).active).toBe('boardCard1')
})

test('an address without a word of the calculator changes nothing', () => {
  const situation = open('hero=h1')
  expect(open('utm_source=letter', situation)).toBe(situation)
})
