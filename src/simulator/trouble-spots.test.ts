import { afterEach, expect, test, vi } from 'vitest'
import type { PreflopScenarioCategory } from '../core/spots'
import type { StartingHandKey } from '../core/starting-hands'
import type { HandDeviation } from '../services/hand-deviations'
import type { PreflopPositionSummary } from '../services/preflop-stats'
import { drawTroubleSpot, loadTroubleSpots } from './trouble-spots'

const misplayed = (scenario: PreflopScenarioCategory, positionPair: string, hand: string, count: number) =>
  ({ scenario, positionPair, hand: hand as StartingHandKey, count }) as HandDeviation

const answered = (positionPair: string, totalHands: number, correctHands: number) => ({
  positionPair,
  totalHands,
  correctHands,
})

function load(seats: Partial<Record<PreflopScenarioCategory, PreflopPositionSummary[]>>, deviations: HandDeviation[]) {
  const scenarios = Object.entries(seats).map(([scenario, rows]) => ({
    scenario: scenario as PreflopScenarioCategory,
    totalHands: rows.reduce((sum, row) => sum + row.totalHands, 0),
    correctHands: rows.reduce((sum, row) => sum + row.correctHands, 0),
  }))
  return loadTroubleSpots(
    {
      getAggregatedPreflopStats: async () => scenarios,
      getDetailedStats: async (_player, _range, scenario) => seats[scenario],
    },
    { loadAllHandDeviations: async () => deviations },
    null,
    'Cash - 100 bb KVX',
  )
}

test('spots that cost most come first, with the five hands misplayed most', async () => {
  const hands = ['AA', 'KK', 'QQ', 'JJ', 'TT', '99'].map((hand, n) => misplayed('Unopened pot', 'CO', hand, n + 1))
  const found = await load(
    {
      'Unopened pot': [answered('CO', 15, 9), answered('HJ', 20, 20), answered('LJ', 100, 96), answered('BTN', 4, 0)],
      'Opponent 3-bet': [answered('CO vs BTN', 60, 30), answered('HJ vs BTN', 60, 30)],
    },
    [
      ...hands,
      ...['HJ', 'LJ', 'BTN'].map(seat => misplayed('Unopened pot', seat, 'AA', 9)),
      misplayed('Opponent 3-bet', 'CO vs BTN', 'AKo', 2),
    ],
  )
  expect(found.map(({ spot, score }) => [spot, Math.round(score)])).toEqual([
    [{ bets: 3, hero: 'CO', opponent: 'BTN' }, 125],
    [{ bets: 1, hero: 'CO', opponent: undefined }, 80],
  ])
  expect(found[1].hands.map(({ hand }) => hand)).toEqual(['99', 'TT', 'JJ', 'QQ', 'KK'])
})

afterEach(() => vi.restoreAllMocks())

test('one hand in seven comes from a trouble spot, where its table and its training have it', async () => {
  const [raised, opened] = await load(
    { 'Unopened pot': [answered('CO', 15, 9)], 'Opponent 3-bet': [answered('CO vs BTN', 60, 30)] },
    [misplayed('Unopened pot', 'CO', '99', 3), misplayed('Opponent 3-bet', 'CO vs BTN', 'AKo', 2)],
  )
  const draw = (roll: number, isWholeHand = false, spots = [opened]) => {
    vi.spyOn(Math, 'random').mockReturnValue(roll)
    return drawTroubleSpot(spots, 6, isWholeHand)
  }
  expect(draw(0.84)).toBeUndefined()
  expect(draw(0.85, true)).toEqual({ label: 'Trouble spot', scenarioText: 'OpenCO' })
  expect(draw(0.95)).toEqual({ label: 'Trouble hand', scenarioText: 'OpenCO', hand: '99' })
  expect(draw(0.9, false, [raised])).toMatchObject({ scenarioText: '3BetBTNvsCO' })
  expect(draw(0.9, true, [raised])).toBeUndefined()
  expect(draw(0.9, false, [])).toBeUndefined()
  expect(draw(0.9, false, [{ ...opened, spot: { bets: 1, hero: 'EP1' } }])).toBeUndefined()
})
