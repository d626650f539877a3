import { getStatsId } from '../../core/range-families'
import type { Account } from '../../platform/backend'
import { collectionOf, increment, type Write } from '../../platform/documents'
import { sumsBy, type Answers, type SpotAnswers } from '../answers'

/**
 * Counted for each kind of spot, and for each pair of seats in it. The id of a count follows from what it counts, so
 * nothing has to be looked up. Older counts have other ids; the statistics add them up.
 */
export function answerCommits({ range, spots }: Answers, { displayName }: Account) {
  const statsId = getStatsId(range)

  const count = (counted: string, answers: readonly SpotAnswers[], ...names: ('scenario' | 'positions')[]) =>
    answers.map((answer): Write => {
      const spot = Object.fromEntries(names.map(name => [name, answer[name]]))
      const counts = { totalHands: increment(answer.totalHands), correctHands: increment(answer.correctHands) }
      return {
        kind: 'merge',
        collection: collectionOf('preflopMistakes', displayName, counted),
        id: [statsId, ...Object.values(spot)].join('|'),
        data: { range: statsId, ...spot, ...counts },
      }
    })

  const byScenario = [...sumsBy(spots, ({ scenario }) => scenario).values()]
  return [
    async () => [
      ...count('aggregatedPreflopStats', byScenario, 'scenario'),
      ...count('detailedPreflopStats', spots, 'scenario', 'positions'),
    ],
  ]
}
