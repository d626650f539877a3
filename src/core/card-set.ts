import type { CardNumber } from './cards'

/** Ranks as bits: bit 2 is the deuce, bit 14 the ace. */
export type Ranks = number

export const ACE = 14
export const ALL_RANKS: Ranks = 0b111_1111_1111_1100

export const bit = (rank: number): Ranks => 1 << rank
/** The highest rank; 0 when there is none. */
export const highest = (ranks: Ranks): number => (ranks ? 31 - Math.clz32(ranks) : 0)
export const lowest = (ranks: Ranks): number => highest(ranks & -ranks)
export const above = (rank: number): Ranks => ALL_RANKS & (-2 << rank)
export const below = (rank: number): Ranks => ALL_RANKS & (bit(rank) - 1)

export function count(ranks: Ranks): number {
  let found = 0
  for (let rest = ranks; rest; rest &= rest - 1) found++
  return found
}

/** Some cards, by how often each rank occurs and by suit. */
export class CardSet {
  size = 0
  /** The ranks held at least once, twice, three times and four times. */
  once: Ranks = 0
  twice: Ranks = 0
  thrice: Ranks = 0
  four: Ranks = 0
  /** The ranks held in each suit. */
  readonly suits: [Ranks, Ranks, Ranks, Ranks] = [0, 0, 0, 0]

  constructor(...hands: (readonly CardNumber[])[]) {
    for (const cards of hands) for (const card of cards) this.add(card)
  }

  private add(card: CardNumber): void {
    const rank = bit((card % 13) + 2)
    this.four |= this.thrice & rank
    this.thrice |= this.twice & rank
    this.twice |= this.once & rank
    this.once |= rank
    this.suits[Math.floor(card / 13)] |= rank
    this.size++
  }
}
