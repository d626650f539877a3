import type { RangeFamilyName } from '../core/range-families'
import type { RangeTable } from '../core/starting-hands'
import type { HandDeviation } from '../services/hand-deviations'
import type { Player } from '../services/player-session'
import type { PreflopScenarioSummary, PreflopStats } from '../services/preflop-stats'
import type { SimulatorKpi } from '../services/simulator-kpi'
import type { SimulatorSessionSummary, SimulatorStats } from '../services/simulator-stats'
import { recommendSpot, scenarioToImprove, type RecommendedSpot } from './recommended-spot'

/** What a player's results with one family of ranges say. */
export interface Stats {
  range: RangeFamilyName
  kpi: SimulatorKpi | null
  /** Weakest first. */
  spots: readonly PreflopScenarioSummary[]
  recommended?: RecommendedSpot
  /** Some of this could not be read. */
  isPartial?: boolean
}

/** What is read when the player asks for more. */
export interface StatsDetails {
  /** Oldest first. */
  sessions: readonly SimulatorSessionSummary[]
  /** In the recommended spot. */
  mistakes: readonly HandDeviation[]
  rangeTable: RangeTable | undefined
}

export interface StatsSources {
  preflopStats: Pick<PreflopStats, 'getAggregatedPreflopStats' | 'getDetailedStats'>
  simulatorStats: Pick<SimulatorStats, 'getSimulatorKpi' | 'getRecentSessions' | 'loadHandDeviations'>
  tableOf(range: RangeFamilyName): Promise<RangeTable | undefined>
}

export const SESSIONS_SHOWN = 50

async function readSpots(
  { preflopStats }: StatsSources,
  player: Player | null,
  range: RangeFamilyName,
): Promise<Pick<Stats, 'spots' | 'recommended'>> {
  const spots = (await preflopStats.getAggregatedPreflopStats(player, range)) ?? []
  const scenario = scenarioToImprove(spots)
  const seats = scenario && (await preflopStats.getDetailedStats(player, range, scenario))
  return { spots, recommended: seats && recommendSpot(scenario, seats) }
}

/** Key figures and spots show without each other where only one can be read. */
export async function readStats(sources: StatsSources, player: Player | null, range: RangeFamilyName): Promise<Stats> {
  const missing = (error: unknown): { isPartial: true } => {
    console.warn('[SimStats] Failed to refresh visible stats:', error)
    return { isPartial: true }
  }
  const readKpi = async () => ({ kpi: (await sources.simulatorStats.getSimulatorKpi(player, range)) ?? null })
  const [kpi, spots] = await Promise.all([readKpi().catch(missing), readSpots(sources, player, range).catch(missing)])
  return { range, kpi: null, spots: [], ...kpi, ...spots }
}

export async function readDetails(
  { simulatorStats, tableOf }: StatsSources,
  player: Player | null,
  { range, recommended }: Stats,
): Promise<StatsDetails> {
  const [sessions = [], mistakes = [], rangeTable] = await Promise.all([
    simulatorStats.getRecentSessions(player, range, SESSIONS_SHOWN),
    recommended && simulatorStats.loadHandDeviations(player, range, recommended.scenario, recommended.positionPair),
    recommended && tableOf(range),
  ])
  return { sessions, mistakes, rangeTable }
}
