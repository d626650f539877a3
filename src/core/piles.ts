import type { CardNumber } from './cards'
import { COMBOS, RANK_PAIRS, rankPairOf } from './combos'
import type { HandStrength } from './hand-strength'
import { lookUpRanks, RANK_KEYS } from './seven-cards'

/*
 * On a board, hands of the same two ranks are equally strong unless they make a flush. So the hands of a range lie in 91
 * piles, which are quicker to compare than 1,326 hands. Flushes are looked at one by one.
 */
export const PILES = RANK_PAIRS

/** The pile of each combo. */
export const PILE_OF = Uint8Array.from(COMBOS, rankPairOf)

/** What the two cards of a pile add to the sum of a hand's `RANK_KEYS`. */
const PILE_KEYS = new Int32Array(PILES)
for (const cards of COMBOS) PILE_KEYS[rankPairOf(cards)] = RANK_KEYS[cards[0]] + RANK_KEYS[cards[1]]

/** What the piles are worth on a board, for each of them a `HandStrength`. */
export type PileStrengths = Int32Array

/**
 * Tells the strengths on full boards. Suits don't matter to them, so boards of the same ranks share one list. Where the board
 * leaves a pile no hand, its strength has no meaning.
 */
export class PileJudge {
  private readonly judged = new Map<number, PileStrengths>()

  on(board: readonly CardNumber[]): PileStrengths {
    const [a, b, c, d, e] = board
    const ranks = RANK_KEYS[a] + RANK_KEYS[b] + RANK_KEYS[c] + RANK_KEYS[d] + RANK_KEYS[e]
    let strengths = this.judged.get(ranks)
    if (!strengths) {
      strengths = PILE_KEYS.map((keys): HandStrength => lookUpRanks(ranks + keys))
      this.judged.set(ranks, strengths)
    }
    return strengths
  }
}
