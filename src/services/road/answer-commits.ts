import { getStatsId, getStatsKeys } from '../../core/range-families'
import type { Account } from '../../platform/backend'
import { collectionOf, increment, type DocumentDatabase, type Write } from '../../platform/documents'
import { sumsBy, type Answers, type SpotAnswers } from '../answers'
import { ofFamily } from '../stored-statistics'

type SpotName = 'scenario' | 'positions'

/**
 * Counted for each kind of spot, and for each pair of seats in it. The id of a count follows from what it counts, so
 * nothing has to be looked up. Only families that had other names may have older counts with other ids, which go on.
 */
export function answerCommits({ range, spots }: Answers, { displayName }: Account, documents: DocumentDatabase) {
  const statsId = getStatsId(range)
  const hadOtherNames = getStatsKeys(range).length > 1

  async function count(counted: string, answers: readonly SpotAnswers[], ...names: SpotName[]): Promise<Write[]> {
    const collection = collectionOf('preflopMistakes', displayName, counted)
    const where = [ofFamily(range), ['scenario', 'in', [...new Set(answers.map(({ scenario }) => scenario))]]] as const
    const older = hadOtherNames ? await documents.query<SpotAnswers>({ collection, where, fields: names }) : []
    return answers.map((answer): Write => {
      const spot = Object.fromEntries(names.map(name => [name, answer[name]]))
      const known = older.find(({ data }) => names.every(name => data[name] === answer[name]))
      const counts = { totalHands: increment(answer.totalHands), correctHands: increment(answer.correctHands) }
      return {
        kind: 'merge',
        collection,
        id: known?.id ?? [statsId, ...Object.values(spot)].join('|'),
        data: { range: statsId, ...spot, ...counts },
      }
    })
  }

  const byScenario = [...sumsBy(spots, ({ scenario }) => scenario).values()]
  return [
    async () => [
      ...(await count('aggregatedPreflopStats', byScenario, 'scenario')),
      ...(await count('detailedPreflopStats', spots, 'scenario', 'positions')),
    ],
  ]
}
