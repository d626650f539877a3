import { getStatsId } from '../core/range-families'
import type { Account } from '../platform/backend'
import { collectionOf, increment, type DocumentDatabase, type Write } from '../platform/documents'
import { sumsBy, type Answers, type SpotAnswers } from './answers'
import { ofFamily } from './stored-statistics'

/** Counted for each kind of spot, and for each pair of seats in it. */
export function answerCommits({ range, spots }: Answers, { displayName }: Account, documents: DocumentDatabase) {
  const statsId = getStatsId(range)

  /**
   * Older counts have other ids and an older name of their family; where there are some, the answers join them. First
   * answers given at the same moment meet in the one document whose id follows from the spot.
   */
  async function count(
    counted: string,
    answers: readonly SpotAnswers[],
    ...names: ('scenario' | 'positions')[]
  ): Promise<Write[]> {
    const collection = collectionOf('preflopMistakes', displayName, counted)
    const stored = await documents.query<SpotAnswers>({ collection, where: [ofFamily(range)], fields: names })
    return answers.map(answer => {
      const older = stored.find(({ data }) => names.every(name => data[name] === answer[name]))
      const id = older?.id ?? [statsId, ...names.map(name => answer[name])].join('|')
      const spot = Object.fromEntries(names.map(name => [name, answer[name]]))
      const counts = { totalHands: increment(answer.totalHands), correctHands: increment(answer.correctHands) }
      return { kind: 'merge', collection, id, data: { range: statsId, ...spot, ...counts } }
    })
  }

  const byScenario = [...sumsBy(spots, ({ scenario }) => scenario).values()]
  return [
    async () =>
      (
        await Promise.all([
          count('aggregatedPreflopStats', byScenario, 'scenario'),
          count('detailedPreflopStats', spots, 'scenario', 'positions'),
        ])
      ).flat(),
  ]
}
