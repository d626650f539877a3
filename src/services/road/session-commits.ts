import { getStatsId } from '../../core/range-families'
import type { Account } from '../../platform/backend'
import { collectionOf, increment, serverTime, type Get, type Write } from '../../platform/documents'
import { deviationsOf } from '../hand-deviations'
import { addDecisions, type StoredAggregates } from '../postflop-aggregates'
import { countsOf } from '../simulator-kpi'
import type { PostflopSessionDecision, SimulatorSessionStats } from '../simulator-session'
import { inBatches } from '../stored-statistics'

/** What is kept of a long session. Its counts are those of the whole. */
const DECISIONS_KEPT = 200
const HANDS_KEPT = 50
/** Wrong answers in one commit. There is room for the rest of the session. */
const TOGETHER = 480

/** A session and all that it adds to, together. Only wrong answers beyond what a commit takes follow. */
export function sessionCommits(stats: SimulatorSessionStats, { displayName }: Account) {
  const range = getStatsId(stats.range)
  const statsIn = (name: string) => collectionOf('simulatorStats', displayName, name)
  const { decisions, handLog, timestamp } = stats
  const session: Write = {
    kind: 'set',
    collection: statsIn('sessions'),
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
    collection: statsIn('kpiAggregates'),
    id: range,
    data: { range, ...Object.fromEntries(counts), lastSessionDate: timestamp, lastUpdated: serverTime() },
  }
  const deviations = [...deviationsOf(stats.range, decisions)].map(([id, { count, ...deviation }]): Write => ({
    kind: 'merge',
    collection: collectionOf('preflopMistakes', displayName, 'handDeviations'),
    id,
    data: { ...deviation, count: increment(count), lastOccurred: serverTime() },
  }))
  const postflop = decisions.filter((decision): decision is PostflopSessionDecision => decision.street !== 'preflop')

  const aggregates = async (get: Get): Promise<Write[]> => {
    if (postflop.length === 0) return []
    const collection = statsIn('postflopAggregates')
    const stored = await get<StoredAggregates>(collection, range)
    const data = { range, ...addDecisions(stored, postflop), lastUpdated: serverTime() }
    return [{ kind: 'set', collection, id: range, data }]
  }
  const [first = [], ...rest] = inBatches(deviations, TOGETHER)
  return [
    async (get: Get) => [session, kpi, ...first, ...(await aggregates(get))],
    ...rest.map(batch => async () => batch),
  ]
}
