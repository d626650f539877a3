import { count, type Ranks } from './card-set'
import type { CardNumber } from './cards'
import { COMBOS, FIRST_CARDS, SECOND_CARDS } from './combos'
import { flushStrength } from './hand-strength'
import { SUITED_RANKS } from './seven-cards'

/** For each suit the combos with at least none, one and two cards of it, the weaker flushes first. */
const SUITED_COMBOS = SUITED_RANKS.map(ranks => {
  const suited = (combo: number) => ranks[FIRST_CARDS[combo]] | ranks[SECOND_CARDS[combo]]
  const combos = Uint16Array.from(COMBOS.keys()).sort((a, b) => suited(a) - suited(b))
  return [0, 1, 2].map(least => combos.filter(combo => count(suited(combo)) >= least))
})

/** The combos that make a flush on a full board, the weakest first. They are found anew for each board. */
export class Flushes {
  size = 0
  readonly combos = new Uint16Array(COMBOS.length)
  readonly strengths = new Int32Array(COMBOS.length)
  private readonly isOnBoard = new Uint8Array(52)

  find(board: readonly CardNumber[]): void {
    this.size = 0
    for (let suit = 0; suit < 4; suit++) {
      const ranks = SUITED_RANKS[suit]
      let onBoard = 0
      for (const card of board) onBoard |= ranks[card]
      const missing = 5 - count(onBoard)
      if (missing <= 2) this.add(SUITED_COMBOS[suit][missing], ranks, board, onBoard)
    }
  }

  private add(suited: Uint16Array, ranks: Int32Array, board: readonly CardNumber[], onBoard: Ranks): void {
    const { combos, strengths, isOnBoard } = this
    for (const card of board) isOnBoard[card] = 1
    for (const combo of suited) {
      const first = FIRST_CARDS[combo]
      const second = SECOND_CARDS[combo]
      if (isOnBoard[first] | isOnBoard[second]) continue
      const strength = flushStrength(onBoard | ranks[first] | ranks[second])
      // Only a straight flush comes before weaker ones.
      let place = this.size++
      for (; place > 0 && strengths[place - 1] > strength; place--) {
        combos[place] = combos[place - 1]
        strengths[place] = strengths[place - 1]
      }
      combos[place] = combo
      strengths[place] = strength
    }
    for (const card of board) isOnBoard[card] = 0
  }
}
