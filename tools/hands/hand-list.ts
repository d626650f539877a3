import type { ClassEquities } from '../../src/core/class-equities'
import type { RangeTable } from '../../src/core/starting-hands'
import { BYTES_OF_HAND, HANDREADING_LINES } from '../../src/hands/handreading-hands'
import { chanceFrom, dealHands } from './deal'

/** The lists and the tables that they are dealt from. */
export const HAND_LISTS = { cash: 'cash_100_pro', mtt_100: 'mtt_100' } as const

/** Of each line. The trainer starts again from the top when a batch would reach the 9,998th hand. */
const HANDS_OF_LINE = 834

/** The hands of a list in its order, as the bytes that are kept of them. In every twelve each line comes once. */
export function* dealList(table: RangeTable, classEquities: ClassEquities): Generator<number[]> {
  const lines = HANDREADING_LINES.map((line, place) => ({ place, hands: dealHands(table, line, classEquities) }))
  const chance = chanceFrom('order')
  for (let round = 0; round < HANDS_OF_LINE; round++) {
    const left = [...lines]
    while (left.length > 0) {
      const [{ place, hands }] = left.splice(Math.floor(left.length * chance()), 1)
      const { hero, board, equities } = hands.next().value!
      yield [place, ...hero, ...board, ...equities]
    }
  }
}

export const pack = (hands: readonly number[][]): Uint8Array =>
  Uint8Array.from(Array.from({ length: BYTES_OF_HAND }, (_, value) => hands.map(hand => hand[value])).flat())
