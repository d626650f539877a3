import { beforeEach, expect, test, vi } from 'vitest'
import {
  getFilteredStandalonePostflopPreflopScenarioText,
  getPostflopScenarioPosition,
  getSupportedPostflopFilterScenarios,
  getWeightedPostflopScenarioText,
  getWeightedScenarios,
} from './postflop-draw'
import { STACK_DEPTHS } from './range-families'
import { seatsOfTable, type PlayerCount } from './seats'
import { categoryMenu } from './spot-categories'
import { anySpot, getRandomFullHandScenarioText, getScenarioPreflop, type SpotFilter } from './spot-draw'
import { CATEGORIES, getScenarioCategoryFromPreflopScenario, parseSpot, type PreflopScenarioCategory } from './spots'

const filter = (wanted: Partial<SpotFilter> = {}): SpotFilter => ({ ...anySpot(6, 100), ...wanted })

const TABLES: PlayerCount[] = [6, 8, 9]
const warn = vi.spyOn(console, 'warn')
beforeEach(() => void warn.mockReset().mockReturnValue(undefined))

/** How often each result came, in shares of all. */
function shares<T extends string>(draw: () => T, draws = 20_000): Partial<Record<T, number>> {
  const found: Partial<Record<T, number>> = {}
  for (let index = 0; index < draws; index++) {
    const result = draw()
    found[result] = (found[result] ?? 0) + 1 / draws
  }
  return found
}

test.each(TABLES)('a trainer at a table of %i gets spots that table and stacks can have', players => {
  for (const depth of STACK_DEPTHS) {
    let category: PreflopScenarioCategory = 'Any'
    for (let question = 0; question < 300; question++) {
      const key: string = getScenarioPreflop(filter({ players, stackSize: depth }), category)
      const { bets, hero, opponent } = parseSpot(key)!
      category = CATEGORIES[bets]
      expect(seatsOfTable(players)).toEqual(expect.arrayContaining([hero, opponent ?? hero]))
      expect(categoryMenu(depth, players, 'Any')).toContain(category)
    }
  }
  expect(warn).not.toHaveBeenCalled()
})

test('what is chosen stays', () => {
  const spot = filter({ action: 'Opponent 3-bet', yourPosition: 'BTN', opponentPosition: 'BB' })
  expect(getScenarioPreflop(spot)).toBe('3BetBBvsBTN')
  const early = filter({ yourPosition: 'LJ', stackSize: 40 })
  const seen = shares(() => getScenarioPreflop(early).slice(0, 4), 2_000)
  expect(Object.keys(seen).sort()).toEqual(['3Bet', 'Open'])
})

test('the spot before decides which seats come next', () => {
  const heroAfter = (previous: PreflopScenarioCategory) =>
    Object.keys(shares(() => parseSpot(getScenarioPreflop(filter(), previous))!.hero, 1_000))
  expect(heroAfter('Unopened pot')).not.toContain('BB')
  expect(heroAfter('Opponent raised')).not.toContain('LJ')
  expect(heroAfter('Any')).toHaveLength(6)
})

test('a chosen seat that cannot have the chosen category gives any spot of the category', () => {
  const impossible = filter({ yourPosition: 'LJ', action: 'Opponent raised' })
  const seen = shares(() => getScenarioPreflop(impossible), 1_000)
  expect(Object.keys(seen)).toHaveLength(15)
  expect(Object.keys(seen).every(key => key.startsWith('2Bet'))).toBe(true)
  expect(warn).toHaveBeenCalledTimes(1_000)
})

test('an early seat meets a chosen opponent before it as often in a raised pot as other seats do', () => {
  const wanted = filter({ players: 9, stackSize: 40, yourPosition: 'LJ', opponentPosition: 'EP1' })
  const seen = shares(() => getScenarioPreflop(wanted), 5_000)
  expect(Object.keys(seen).sort()).toEqual(['2BetEP1vsLJ', '4BetEP1vsLJ'])
  expect(Math.abs(seen['2BetEP1vsLJ']! - 25 / 35)).toBeLessThan(0.04)
})

test('categories come as often as their weights tell', () => {
  const preflop = shares(() => getScenarioCategoryFromPreflopScenario(getScenarioPreflop(filter())))
  const expected = { 'Unopened pot': 0.407, 'Opponent raised': 0.321, 'Opponent 3-bet': 0.144, 'Opponent 4-bet': 0.105 }
  for (const [category, share] of Object.entries(expected)) {
    expect(Math.abs(preflop[category as keyof typeof expected]! - share)).toBeLessThan(0.02)
  }
  const postflop = shares(() => getWeightedPostflopScenarioText(filter()))
  expect(Object.keys(postflop)).toHaveLength(21)
  expect(Math.abs(postflop.uRaiseBTN_oCallBB! - 0.417 / 4)).toBeLessThan(0.015)
})

test('the menus end where a seat or its stack does', () => {
  expect(categoryMenu(100, 6, 'CO')).toEqual(CATEGORIES)
  expect(categoryMenu(100, 9, 'EP1')).toEqual(['Any', 'Unopened pot', 'Opponent 3-bet', 'Opponent 5-bet'])
  expect(categoryMenu(40, 6, 'BB')).toEqual(['Any', 'Opponent raised', 'Opponent 4-bet'])
  expect(categoryMenu(20, 8, 'EP2')).toEqual(['Any', 'Unopened pot', 'Opponent 3-bet'])
  expect(categoryMenu(10, 6, 'Any')).toEqual(['Any', 'Unopened pot', 'Opponent raised'])
})

test('whole hands start with an open or an answer to it', () => {
  expect([getRandomFullHandScenarioText([]), getRandomFullHandScenarioText(['CO'])]).toEqual(['OpenBTN', 'OpenCO'])
  const spots = Object.keys(shares(() => getRandomFullHandScenarioText(seatsOfTable(6)), 3_000))
  expect(spots).toHaveLength(5 + 15)
  expect(spots.filter(key => /vsLJ|OpenBB/.test(key))).toEqual([])
})

test('filters for hands from the flop on', () => {
  expect(getFilteredStandalonePostflopPreflopScenarioText(filter())).toBeNull()
  const allIn = filter({ action: 'Opponent 5-bet' })
  expect(getFilteredStandalonePostflopPreflopScenarioText(allIn)).toBeNull()
  const early = filter({ yourPosition: 'LJ' })
  for (let draw = 0; draw < 200; draw++) {
    expect(getFilteredStandalonePostflopPreflopScenarioText(early)).toMatch(/^(OpenLJ|3Bet\w+vsLJ)$/)
  }
  expect(warn).toHaveBeenCalledTimes(1)
})

test('the lines that reach the flop', () => {
  const specs = getSupportedPostflopFilterScenarios()
  const count = (category: string) => specs.filter(({ action }) => action === category).length
  expect(CATEGORIES.map(count)).toEqual([0, 4, 4, 9, 4, 0])
  expect(specs[0]).toEqual({
    action: 'Unopened pot',
    scenarioText: 'uRaiseBTN_oCallBB',
    heroPosition: 'BTN',
    villainPosition: 'BB',
  })
  expect(getPostflopScenarioPosition('uRaiseHJ_oRaiseSB_uCallHJ', 'o')).toBe('SB')
  const weighted = getWeightedScenarios()
  expect([weighted.length, weighted.lastIndexOf(weighted[0])]).toEqual([156, 19])
  expect(weighted.filter(line => line === 'oRaiseCO_uRaiseBTN_oRaiseCO_uCallBTN')).toHaveLength(5)
})
