import { inject, Injectable } from '@angular/core'
import { getStatsId, type RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'
import { collectionOf, DOCUMENTS, type Condition } from '../platform/documents'
import type { HandDeviation } from './hand-deviations'
import { PlayerSession, type Player } from './player-session'
import { Road } from './road/road'
import { NO_COUNTS, type SimulatorKpi } from './simulator-kpi'
import type { SimulatorSessionStats } from './simulator-session'
import { deleteFound, ofFamily } from './stored-statistics'

/** What a list of sessions shows of each. */
const SUMMARY = [
  'totalHands',
  'totalDecisions',
  'correctDecisions',
  'mistakes',
  'preflopStats',
  'flopStats',
  'turnStats',
  'riverStats',
  'timestamp',
] as const

export type SimulatorSessionSummary = Pick<SimulatorSessionStats, (typeof SUMMARY)[number]>

const sessionsOf = ({ displayName }: Player) => collectionOf('simulatorStats', displayName, 'sessions')
const kpisOf = ({ displayName }: Player) => collectionOf('simulatorStats', displayName, 'kpiAggregates')
const aggregatesOf = ({ displayName }: Player) => collectionOf('simulatorStats', displayName, 'postflopAggregates')
const deviationsIn = ({ displayName }: Player) => collectionOf('preflopMistakes', displayName, 'handDeviations')

/** A player's simulator sessions, and what they add up to. */
@Injectable({ providedIn: 'root' })
export class SimulatorStats {
  private readonly documents = inject(DOCUMENTS)
  private readonly road = inject(Road)
  private readonly session = inject(PlayerSession)

  async getSimulatorKpi(player: Player | null, range: RangeFamilyName): Promise<SimulatorKpi | null | undefined> {
    const statsId = getStatsId(range)
    return this.session.run(player, async player => {
      const stored = await this.documents.get<Partial<SimulatorKpi>>(kpisOf(player), statsId)
      return stored && { range: statsId, ...NO_COUNTS, lastSessionDate: null, ...stored }
    })
  }

  /** The last sessions, oldest first. */
  async getRecentSessions(
    player: Player | null,
    range: RangeFamilyName,
    limit: number,
  ): Promise<SimulatorSessionSummary[] | undefined> {
    const found = await this.session.run(player, player =>
      this.documents.query<SimulatorSessionSummary>({
        collection: sessionsOf(player),
        where: [ofFamily(range)],
        orderBy: { field: 'timestamp', descending: true },
        limit,
        fields: SUMMARY,
      }),
    )
    return found?.map(({ data }) => data).reverse()
  }

  loadHandDeviations(
    player: Player | null,
    range: RangeFamilyName,
    scenario: PreflopScenarioCategory,
    positionPair: string,
  ): Promise<HandDeviation[] | undefined> {
    return this.deviations(player, range, ['scenario', '==', scenario], ['positionPair', '==', positionPair])
  }

  loadAllHandDeviations(player: Player | null, range: RangeFamilyName): Promise<HandDeviation[] | undefined> {
    return this.deviations(player, range)
  }

  /** All that sessions have left, also those that the server doesn't know yet. */
  async resetSimulatorStats(player: Player | null, range: RangeFamilyName): Promise<void> {
    const id = getStatsId(range)
    await this.session.run(player, player =>
      this.road.drop(
        'session',
        player,
        session => getStatsId(session.range) === id,
        async () => {
          await this.documents.commit([
            { kind: 'delete', collection: kpisOf(player), id },
            { kind: 'delete', collection: aggregatesOf(player), id },
          ])
          for (const collection of [sessionsOf(player), deviationsIn(player)]) {
            await deleteFound(this.documents, { collection, where: [ofFamily(range)] })
          }
        },
      ),
    )
  }

  private async deviations(player: Player | null, range: RangeFamilyName, ...where: Condition[]) {
    const found = await this.session.run(player, player =>
      this.documents.query<HandDeviation>({ collection: deviationsIn(player), where: [ofFamily(range), ...where] }),
    )
    return found?.map(({ data }) => data)
  }
}
