import type { Account } from '../../platform/backend'
import type { Get, Write } from '../../platform/documents'
import { boardOf, type MonthlyHiScore, type ScoreGame, type ScoreRecord } from '../scores'
import { accountCreationDate } from '../user-document'

/** The server's months are those of UTC. */
const monthOf = (time: Date) => time.toISOString().slice(0, 7)

/** Any score enters the records, a new best of the running month also the boards. */
export function scoreCommits(record: ScoreRecord, { displayName }: Account) {
  const { game, score, timestamp } = record

  async function bests(get: Get): Promise<Write[]> {
    if (monthOf(timestamp) !== monthOf(new Date())) return []
    const stored = async (game: ScoreGame | 'total') =>
      (await get<MonthlyHiScore>(boardOf(game), displayName))?.totalScore ?? 0
    const best = await stored(game)
    if (score <= best) return []
    const total = await stored('total')
    return [hiScore(game, score), hiScore('total', total === 0 ? score : total + score - best)]
  }

  function hiScore(game: ScoreGame | 'total', totalScore: number): Write {
    const created = accountCreationDate.read()?.toUTCString() ?? ''
    const data = { userName: displayName, totalScore, accountCreationDate: created, timestamp } satisfies MonthlyHiScore
    return { kind: 'set', collection: boardOf(game), id: displayName, data }
  }

  return [
    async (get: Get): Promise<Write[]> => [
      { kind: 'set', collection: 'scores', data: { ...record } },
      ...(await bests(get)),
    ],
  ]
}
