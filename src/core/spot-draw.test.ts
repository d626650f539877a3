import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { GameService } from './game.service'
import {
  getFilteredStandalonePostflopPreflopScenarioText,
  getPostflopScenarioPosition,
  getSupportedPostflopFilterScenarios,
  getWeightedPostflopScenarioText,
  getWeightedScenarios,
} from './postflop-draw'
import { STACK_DEPTHS } from './range-families'
import { seatsOfTable, type PlayerCount } from './seats'
import { categoryMenu, stackDepth } from './spot-categories'
import {
  getRandomFullHandScenarioText,
  getScenarioPreflop,
  getWeightedRandomPreflopScenarioText,
  type SpotFilter,
} from './spot-draw'
import { CATEGORIES, getScenarioCategoryFromPreflopScenario, parseSpot } from './spots'

const filter = (settings: Partial<SpotFilter> = {}): SpotFilter => ({
  players: 6,
  range: 'Cash - 100 bb KVX',
  action: 'Any',
  yourPosition: 'Any',
  opponentPosition: 'Any',
  fixedPosition: false,
  fixedAction: false,
  fixedSpot: false,
  ...settings,
})

const TABLES: PlayerCount[] = [6, 8, 9]
const warn = vi.spyOn(console, 'warn')
beforeEach(() => void warn.mockReset().mockReturnValue(undefined))
afterEach(() => void vi.unstubAllGlobals())

/** How often each result came, in shares of all. */
function shares<T extends string>(draw: () => T, draws = 20_000): Partial<Record<T, number>> {
  const found: Partial<Record<T, number>> = {}
  for (let index = 0; index < draws; index++) {
    const result = draw()
    found[result] = (found[result] ?? 0) + 1 / draws
  }
  return found
}

test.each(TABLES)('a trainer at a table of %i gets spots of that table, and the settings tell them', players => {
  for (const depth of STACK_DEPTHS) {
    const settings = filter({ players, range: `MTT - ${depth} bb GTO` })
    for (let question = 0; question < 300; question++) {
      settings.opponentPosition = 'Any'
      const { bets, hero, opponent } = parseSpot(getScenarioPreflop(settings))!
      expect([settings.action, settings.yourPosition]).toEqual([CATEGORIES[bets], hero])
      if (opponent) expect(settings.opponentPosition).toBe(opponent)
      expect(seatsOfTable(players)).toEqual(expect.arrayContaining([hero, opponent ?? hero]))
      expect(categoryMenu(depth, players, 'Any')).toContain(settings.action)
    }
  }
  expect(warn).not.toHaveBeenCalled()
})

test('what is fixed stays', () => {
  const settings = filter({ fixedSpot: true, action: 'Opponent 3-bet', yourPosition: 'BTN', opponentPosition: 'BB' })
  expect(getScenarioPreflop(settings)).toBe('3BetBBvsBTN')
  const early = filter({ fixedPosition: true, yourPosition: 'LJ', range: 'MTT - 40 bb KVX' })
  const seen = shares(() => getScenarioPreflop({ ...early }).slice(0, 4), 2_000)
  expect(Object.keys(seen).sort()).toEqual(['3Bet', 'Open'])
})

test('a spot that cannot be is replaced by one of the table, and the settings follow', () => {
  const settings = filter({ fixedSpot: true, action: 'Opponent raised', yourPosition: 'LJ' })
  const { hero, opponent } = parseSpot(getScenarioPreflop(settings))!
  expect([settings.yourPosition, settings.opponentPosition]).toEqual([hero, opponent])
  expect(seatsOfTable(6)).toEqual(expect.arrayContaining([hero, opponent]))
  const none = filter({ fixedSpot: true, players: 9 })
  expect([getScenarioPreflop(none), none.action]).toEqual(['2BetEP1vsEP2', 'Opponent raised'])
  expect(warn).toHaveBeenCalledTimes(2)
})

test('a chosen seat that cannot have the chosen category gives any spot of the category', () => {
  const settings = filter({ fixedPosition: true, yourPosition: 'LJ', fixedAction: true, action: 'Opponent raised' })
  const seen = shares(() => {
    settings.opponentPosition = 'Any'
    return getScenarioPreflop(settings)
  }, 1_000)
  expect(Object.keys(seen)).toHaveLength(15)
  expect(Object.keys(seen).every(key => key.startsWith('2Bet'))).toBe(true)
})

test('an early seat meets a chosen opponent before it as often in a raised pot as other seats do', () => {
  const settings = filter({ players: 9, range: 'MTT - 40 bb KVX', yourPosition: 'LJ', opponentPosition: 'EP1' })
  const seen = shares(() => getScenarioPreflop({ ...settings, fixedPosition: true }), 5_000)
  expect(Object.keys(seen).sort()).toEqual(['2BetEP1vsLJ', '4BetEP1vsLJ'])
  expect(Math.abs(seen['2BetEP1vsLJ']! - 25 / 35)).toBeLessThan(0.04)
})

test('categories come as often as their weights tell, and leave the settings alone', () => {
  const settings = filter({ action: 'Opponent 4-bet', yourPosition: 'BB', fixedSpot: true })
  const before = { ...settings }
  const preflop = shares(() =>
    getScenarioCategoryFromPreflopScenario(getWeightedRandomPreflopScenarioText(settings, true)),
  )
  const expected = { 'Unopened pot': 0.407, 'Opponent raised': 0.321, 'Opponent 3-bet': 0.144, 'Opponent 4-bet': 0.105 }
  for (const [category, share] of Object.entries(expected)) {
    expect(Math.abs(preflop[category as keyof typeof expected]! - share)).toBeLessThan(0.02)
  }
  const postflop = shares(() => getWeightedPostflopScenarioText(settings))
  expect(Object.keys(postflop)).toHaveLength(21)
  expect(Math.abs(postflop.uRaiseBTN_oCallBB! - 0.417 / 4)).toBeLessThan(0.015)
  expect(settings).toEqual(before)
})

test('the seats above a chart', () => {
  const game = new GameService()
  game.setPositionsFromScenario('3BetBTNvsCO')
  expect(game.yourPositionText + game.opponentPositionText).toBe('CO vs BTN')
  game.setPositionsFromScenario('OpenLJ')
  expect(game.yourPositionText + game.opponentPositionText).toBe('OpenLJ')
})

test('the menus end where a seat or its stack does', () => {
  expect(categoryMenu(100, 6, 'CO')).toEqual(CATEGORIES)
  expect(categoryMenu(100, 9, 'EP1')).toEqual(['Any', 'Unopened pot', 'Opponent 3-bet', 'Opponent 5-bet'])
  expect(categoryMenu(40, 6, 'BB')).toEqual(['Any', 'Opponent raised', 'Opponent 4-bet'])
  expect(categoryMenu(20, 8, 'EP2')).toEqual(['Any', 'Unopened pot', 'Opponent 3-bet'])
  expect(categoryMenu(10, 6, 'Any')).toEqual(['Any', 'Unopened pot', 'Opponent raised'])
})

test('own ranges are as deep as the simulator plays', () => {
  const stored: Record<string, string> = { simulatorStackSize: '40' }
  vi.stubGlobal('localStorage', { getItem: (key: string) => stored[key] ?? null })
  expect([stackDepth('Mine'), stackDepth('MTT - 20 bb Simple')]).toEqual([40, 20])
  stored['simulatorStackSize'] = '30'
  expect(stackDepth('Mine')).toBe(100)
})

test('whole hands start with an open or an answer to it', () => {
  expect([getRandomFullHandScenarioText([]), getRandomFullHandScenarioText(['CO'])]).toEqual(['OpenBTN', 'OpenCO'])
  const spots = Object.keys(shares(() => getRandomFullHandScenarioText(seatsOfTable(6)), 3_000))
  expect(spots).toHaveLength(5 + 15)
  expect(spots.filter(key => /vsLJ|OpenBB/.test(key))).toEqual([])
})

test('filters for hands from the flop on', () => {
  expect(getFilteredStandalonePostflopPreflopScenarioText(filter())).toBeNull()
  const allIn = filter({ fixedAction: true, action: 'Opponent 5-bet' })
  expect(getFilteredStandalonePostflopPreflopScenarioText(allIn)).toBeNull()
  const early = filter({ fixedPosition: true, yourPosition: 'LJ' })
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
