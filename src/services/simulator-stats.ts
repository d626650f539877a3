import { inject, Injectable } from '@angular/core'
import { getStatsId, type RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'
import { collectionOf, DOCUMENTS, increment, serverTime, type Condition, type Write } from '../platform/documents'
import { deviationsOf, type HandDeviation } from './hand-deviations'
import { PlayerSession, type Player } from './player-session'
import { addDecisions, type StoredAggregates } from './postflop-aggregates'
import { countsOf, NO_COUNTS, type SimulatorKpi } from './simulator-kpi'
import type { PostflopSessionDecision, SimulatorSessionStats } from './simulator-session'
import { commitInBatches, deleteFound, LARGEST_COMMIT, ofFamily } from './stored-statistics'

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

/** What is kept of a long session. Its counts are those of the whole. */
const DECISIONS_KEPT = 200
const HANDS_KEPT = 50

/** How long (in ms) anybody waits for a save. The write may still arrive. */
const SAVE_PATIENCE = 10_000

const sessionsOf = ({ displayName }: Player) => collectionOf('simulatorStats', displayName, 'sessions')
const kpisOf = ({ displayName }: Player) => collectionOf('simulatorStats', displayName, 'kpiAggregates')
const aggregatesOf = ({ displayName }: Player) => collectionOf('simulatorStats', displayName, 'postflopAggregates')
const deviationsIn = ({ displayName }: Player) => collectionOf('preflopMistakes', displayName, 'handDeviations')

/** A player's simulator sessions, and what they add up to. */
@Injectable({ providedIn: 'root' })
export class SimulatorStats {
  private readonly documents = inject(DOCUMENTS)
  private readonly session = inject(PlayerSession)

  /** Settles when no session is being saved any more. It never fails. */
  saving?: Promise<unknown>

  /** A failure is only logged. */
  saveSessionStats(player: Player | null, stats: SimulatorSessionStats): Promise<unknown> {
    const save = this.session
      .run(player, player => Promise.race([this.store(player, stats), timeout()]))
      .catch(error => console.warn('[SimStats] Session write failed or timed out:', error))
    const saving = Promise.all([save, this.saving]).then(() => {
      if (this.saving === saving) this.saving = undefined
    })
    return (this.saving = saving)
  }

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

  async resetSimulatorStats(player: Player | null, range: RangeFamilyName): Promise<void> {
    await this.saving
    await this.session.run(player, async player => {
      const id = getStatsId(range)
      await this.documents.commit([
        { kind: 'delete', collection: kpisOf(player), id },
        { kind: 'delete', collection: aggregatesOf(player), id },
      ])
      await deleteFound(this.documents, { collection: sessionsOf(player), where: [ofFamily(range)] })
    })
  }

  async resetHandDeviations(player: Player | null, range: RangeFamilyName): Promise<void> {
    await this.saving
    await this.session.run(player, player =>
      deleteFound(this.documents, { collection: deviationsIn(player), where: [ofFamily(range)] }),
    )
  }

  private async deviations(player: Player | null, range: RangeFamilyName, ...where: Condition[]) {
    const found = await this.session.run(player, player =>
      this.documents.query<HandDeviation>({ collection: deviationsIn(player), where: [ofFamily(range), ...where] }),
    )
    return found?.map(({ data }) => data)
  }

  /** All in one transaction, but for wrong answers beyond what a commit takes: they follow. */
  private async store(player: Player, stats: SimulatorSessionStats): Promise<void> {
    const range = getStatsId(stats.range)
    const { decisions, handLog, timestamp } = stats
    const session: Write = {
      kind: 'set',
      collection: sessionsOf(player),
      data: {
        ...stats,
        range,
        decisions: decisions.slice(0, DECISIONS_KEPT),
        handLog: handLog.length > 0 ? handLog.slice(0, HANDS_KEPT) : undefined,
      },
    }
    const counts = Object.entries(countsOf(stats)).map(([counter, by]) => [counter, increment(by)])
    const kpi: Write = {
      kind: 'merge',
      collection: kpisOf(player),
      id: range,
      data: { range, ...Object.fromEntries(counts), lastSessionDate: timestamp, lastUpdated: serverTime() },
    }
    const deviations = [...deviationsOf(stats.range, decisions)].map(([id, { count, ...deviation }]): Write => ({
      kind: 'merge',
      collection: deviationsIn(player),
      id,
      data: { ...deviation, count: increment(count), lastOccurred: serverTime() },
    }))
    const postflop = decisions.filter((decision): decision is PostflopSessionDecision => decision.street !== 'preflop')
    const together = LARGEST_COMMIT - 3

    await this.documents.transaction(async get => {
      const writes = [session, kpi, ...deviations.slice(0, together)]
      if (postflop.length === 0) return writes
      const collection = aggregatesOf(player)
      const stored = await get<StoredAggregates>(collection, range)
      const data = { range, ...addDecisions(stored, postflop), lastUpdated: serverTime() }
      return [...writes, { kind: 'set', collection, id: range, data }]
    })
    await commitInBatches(this.documents, deviations.slice(together))
  }
}

async function timeout(): Promise<never> {
  await new Promise(resolve => setTimeout(resolve, SAVE_PATIENCE))
  throw new Error('Session save timed out (offline?)')
}
