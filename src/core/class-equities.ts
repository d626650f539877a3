import { COMBOS, gridPlaceOf, type HoleCards } from './combos'
import { ALL_HANDS } from './starting-hands'

/** One weight (0 to 1) for each starting hand, in the order of `ALL_HANDS`. */
export type Grid = readonly number[]

export function gridOfHand(cards: HoleCards): Grid {
  const hand = gridPlaceOf(cards)
  return ALL_HANDS.map((_, place) => (place === hand ? 1 : 0))
}

const HANDS = ALL_HANDS.length
const CARDS = 52

/** How many pairs of combos of two hands can be out together: all but those that share a card. */
function countPairs(): Float64Array {
  const combos = new Float64Array(HANDS)
  const combosWith = new Float64Array(HANDS * CARDS)
  for (const cards of COMBOS) {
    const hand = gridPlaceOf(cards)
    combos[hand]++
    for (const card of cards) combosWith[hand * CARDS + card]++
  }
  return Float64Array.from({ length: HANDS * HANDS }, (_, place) => {
    const hand = Math.floor(place / HANDS)
    const other = place % HANDS
    // A combo shares both cards with itself, and is counted out twice.
    let pairs = combos[hand] * combos[other] + (hand === other ? combos[hand] : 0)
    for (let card = 0; card < CARDS; card++) pairs -= combosWith[hand * CARDS + card] * combosWith[other * CARDS + card]
    return pairs
  })
}

/**
 * The equity of every starting hand against every other before the flop. Suits don't matter to a range, so this tells the
 * equity of any two ranges, and of a known hand as well.
 */
export class ClassEquities {
  private readonly pairs = countPairs()
  /** The pairs of two hands, times the equity of the first. */
  private readonly won: Float64Array

  /** Reads the file that `tools/ranges/equities.ts` writes. */
  constructor(file: Uint8Array) {
    const equityOf = (hand: number, other: number): number => {
      if (hand === other) return 0.5
      if (hand < other) return 1 - equityOf(other, hand)
      const place = (hand * (hand - 1)) / 2 + other
      return (file[place] + 256 * file[file.length / 2 + place]) / 10_000
    }
    this.won = this.pairs.map((pairs, place) => pairs * equityOf(Math.floor(place / HANDS), place % HANDS))
  }

  /** The hero's equity (0 to 1). Not a number if no two hands can meet. */
  equity(hero: Grid, villain: Grid): number {
    let pairs = 0
    let won = 0
    hero.forEach((mine, hand) => {
      if (mine === 0) return
      for (let other = 0; other < HANDS; other++) {
        const weight = mine * villain[other]
        pairs += weight * this.pairs[hand * HANDS + other]
        won += weight * this.won[hand * HANDS + other]
      }
    })
    return won / pairs
  }
}
