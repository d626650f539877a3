import { expect, test, vi } from 'vitest'
import type { SimulatorKpi } from '../services/simulator-kpi'
import { readStats, type StatsSources } from './stats'

const RANGE = 'Cash - 100 bb KVX'
const spots = [{ scenario: 'Opponent raised', totalHands: 40, correctHands: 28 } as const]
const kpi = { totalDecisions: 40 } as SimulatorKpi

const sources = (given: { kpi?: Promise<SimulatorKpi>; spots?: Promise<typeof spots> }): StatsSources => ({
  preflopStats: {
    getAggregatedPreflopStats: () => given.spots ?? Promise.resolve(spots),
    getDetailedStats: async () => [{ positionPair: 'BB vs BTN', totalHands: 40, correctHands: 28 }],
  },
  simulatorStats: {
    getSimulatorKpi: () => given.kpi ?? Promise.resolve(kpi),
    getRecentSessions: async () => [],
    loadHandDeviations: async () => [],
  },
  tableOf: async () => undefined,
})

test('key figures and spots show without each other where only one can be read', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  const recommended = { scenario: 'Opponent raised', positionPair: 'BB vs BTN', accuracy: 70 }
  expect(await readStats(sources({}), null, RANGE)).toEqual({ range: RANGE, kpi, spots, recommended })
  const lost = () => Promise.reject(new Error('offline'))
  expect(await readStats(sources({ kpi: lost() }), null, RANGE)).toMatchObject({
    kpi: null,
    spots,
    recommended,
    isPartial: true,
  })
  expect(await readStats(sources({ spots: lost() }), null, RANGE)).toEqual({
    range: RANGE,
    kpi,
    spots: [],
    isPartial: true,
  })
})
