import { bit, type Ranks } from './card-set'
import type { CardNumber } from './cards'
import { flushStrength, strengthOfRanks, type HandStrength } from './hand-strength'
import { overlayRows, placeOf } from './overlaid-rows'

const SUIT_BITS = 9
const SUIT_PART = 0b1_1111_1111

/*
 * Seven cards are judged millions at a time, so their strengths are looked up by a sum. What each rank adds to it is
 * chosen so that no two different hands have the same sum. So it tells all seven ranks, whatever their order, and in the
 * same way a sum of suits tells how many cards each suit has. Both sums fit into one number of 32 bits.
 */

/** From the deuce to the ace: the smallest numbers that will do. */
const RANKS = [0, 1, 5, 22, 98, 453, 2031, 8698, 22_854, 83_661, 262_349, 636_345, 1_479_181]
const SUITS = [0, 1, 8, 57]

const perCard = (value: (rank: number, suit: number) => number): Int32Array =>
  Int32Array.from({ length: 52 }, (_, card) => value(card % 13, Math.floor(card / 13)))

/** What a card adds to the sum that tells the ranks. */
export const RANK_KEYS = perCard(rank => RANKS[rank])
/** The bit of a card's rank in its own suit, nothing in the other three. */
export const SUITED_RANKS = SUITS.map((_, wanted) => perCard((rank, suit) => (suit === wanted ? bit(rank + 2) : 0)))

/** The suit that has five cards or more, by the sum of seven suits; -1 for none. */
function findFlushes(): Int8Array {
  const flushes = new Int8Array(SUIT_PART + 1).fill(-1)
  SUITS.forEach((number, suit) => {
    for (const sixth of SUITS) for (const seventh of SUITS) flushes[5 * number + sixth + seventh] = suit
  })
  return flushes
}

/** How many choices of seven ranks there are. */
const HANDS = 49_205

/** The sum of each choice of seven ranks, and at the same place what it is worth. */
function findStrengths(): { sums: Int32Array; strengths: Int32Array } {
  const sums = new Int32Array(HANDS)
  const strengths = new Int32Array(HANDS)
  let found = 0
  const add = (left: number, top: number, sum: number, once: Ranks, twice: Ranks, thrice: Ranks, four: Ranks): void => {
    if (left === 0) {
      sums[found] = sum
      strengths[found++] = strengthOfRanks({ once, twice, thrice, four })
      return
    }
    for (let rank = 0; rank <= top; rank++) {
      const added = bit(rank + 2)
      if (four & added) continue
      add(
        left - 1,
        rank,
        sum + RANKS[rank],
        once | added,
        twice | (once & added),
        thrice | (twice & added),
        four | (thrice & added),
      )
    }
  }
  add(7, 12, 0, 0, 0, 0, 0)
  return { sums, strengths }
}

/**
 * The tables are constants of this function, not of the module: a bundler makes variables of a module's constants, which
 * are then read anew for every hand, and that takes half of the speed.
 */
function lookUps() {
  const keys = perCard((rank, suit) => (RANKS[rank] << SUIT_BITS) | SUITS[suit])
  const flushes = findFlushes()
  const found = findStrengths()
  const { shifts, size } = overlayRows(found.sums)
  const strengths = new Int32Array(size)
  found.sums.forEach((sum, hand) => (strengths[placeOf(sum, shifts)] = found.strengths[hand]))

  /** The strength of seven cards by the sum of their `RANK_KEYS`, where no suit has five. */
  const lookUpRanks = (sum: number): HandStrength => strengths[placeOf(sum, shifts)]

  /** The best five of seven different cards. */
  function strengthOfSeven(
    a: CardNumber,
    b: CardNumber,
    c: CardNumber,
    d: CardNumber,
    e: CardNumber,
    f: CardNumber,
    g: CardNumber,
  ): HandStrength {
    const sum = (keys[a] + keys[b] + keys[c] + keys[d] + keys[e] + keys[f] + keys[g]) | 0
    const flush = flushes[sum & SUIT_PART]
    if (flush < 0) return lookUpRanks(sum >>> SUIT_BITS)
    const ranks = SUITED_RANKS[flush]
    return flushStrength(ranks[a] | ranks[b] | ranks[c] | ranks[d] | ranks[e] | ranks[f] | ranks[g])
  }
  return { lookUpRanks, strengthOfSeven }
}

export const { lookUpRanks, strengthOfSeven } = lookUps()
