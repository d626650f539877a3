import type { Account } from '../../platform/backend'
import { collectionOf, type Get, type Write } from '../../platform/documents'
import type { UserRangeDoc } from '../own-collection'
import type { PaintedHands } from '../painted-hands'

/** In ms. What was on its way for longer is no news. */
const LATE = 60_000

/**
 * The last tap wins. What comes late leaves a hand alone that somebody has painted meanwhile, on another device. A range
 * that the collection doesn't have yet is stored whole.
 */
export function paintCommits(painted: PaintedHands, { displayName: userName }: Account) {
  const { collection: rangeName, ranges, hands, timestamp } = painted
  const collection = collectionOf('userRanges', userName, rangeName)
  return [
    async (get: Get): Promise<Write[]> => {
      const stored = await Promise.all(ranges.map(scenario => get<UserRangeDoc>(collection, scenario)))
      const isLate = Date.now() - +timestamp > LATE
      const weights = (hand: string) => stored.map(document => document && Number(document.range[hand] ?? 0))
      const isUntouched = (hand: string, from: readonly number[]) =>
        weights(hand).every((weight, n) => weight === null || weight === from[n])
      const meant = Object.entries(hands).filter(([hand, [from]]) => !isLate || isUntouched(hand, from))
      return ranges.map((scenario, n): Write => {
        const changed = stored[n] ? meant.filter(([, [from, to]]) => `${from}` !== `${to}`) : meant
        const range = Object.fromEntries(changed.map(([hand, [, to]]) => [hand, to[n]]))
        return { kind: 'merge', collection, id: scenario, data: { userName, rangeName, range, scenario } }
      })
    },
  ]
}
