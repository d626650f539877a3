import { ACE, bit, type CardSet, count, highest, type Ranks } from './card-set'

export enum HandRank {
  HighCard,
  Pair,
  TwoPair,
  ThreeofaKind,
  Straight,
  Flush,
  FullHouse,
  FourofaKind,
  StraightFlush,
}

/**
 * The best five cards of a hand as one number: four bits for the `HandRank`, then four for each of the five ranks in
 * the order in which they decide. The higher number wins, equal numbers split the pot.
 */
export type HandStrength = number

/** The five highest ranks of each set from the top down, four bits each, found by the set's bits from the deuce up. */
const TOP_FIVE = new Int32Array(1 << 13)
for (let ranks = 1; ranks < TOP_FIVE.length; ranks++) {
  const top = highest(ranks)
  TOP_FIVE[ranks] = ((top + 2) << 16) | (TOP_FIVE[ranks & ~bit(top)] >> 4)
}

/** The `places` highest ranks from the top down, four bits each. */
export const topRanks = (ranks: Ranks, places: number): number => TOP_FIVE[ranks >> 2] >> (4 * (5 - places))

/** The top rank of the best straight, 0 for none. The ace also counts as 1. */
export function getStraightValue(ranks: Ranks): number {
  const low = ranks | ((ranks >> (ACE - 1)) & bit(1))
  return highest(low & (low << 1) & (low << 2) & (low << 3) & (low << 4))
}

const strength = (rank: HandRank, ranks: number): HandStrength => (rank << 20) | ranks
const straight = (top: number): number => top * 0x11111 - 0x01234

type RankCounts = Pick<CardSet, 'once' | 'twice' | 'thrice' | 'four'>

/** What five to seven cards are worth without their suits. */
export function strengthOfRanks({ once, twice, thrice, four }: RankCounts): HandStrength {
  if (four) {
    const quads = highest(four)
    return strength(HandRank.FourofaKind, quads * 0x11110 + topRanks(once & ~bit(quads), 1))
  }
  const trips = highest(thrice)
  const pair = highest(twice & ~bit(trips))
  if (trips && pair) return strength(HandRank.FullHouse, trips * 0x11100 + pair * 0x11)
  const top = getStraightValue(once)
  if (top) return strength(HandRank.Straight, straight(top))
  if (trips) return strength(HandRank.ThreeofaKind, trips * 0x11100 + topRanks(once & ~bit(trips), 2))
  if (!pair) return strength(HandRank.HighCard, topRanks(once, 5))
  const lower = highest(twice & ~bit(pair))
  const others = once & ~bit(pair) & ~bit(lower)
  if (lower) return strength(HandRank.TwoPair, pair * 0x11000 + lower * 0x110 + topRanks(others, 1))
  return strength(HandRank.Pair, pair * 0x11000 + topRanks(others, 3))
}

function strengthOfSuit(ranks: Ranks): HandStrength {
  const top = getStraightValue(ranks)
  return top ? strength(HandRank.StraightFlush, straight(top)) : strength(HandRank.Flush, topRanks(ranks, 5))
}

/** The strength of a suit's ranks, found by their bits from the deuce up; 0 for fewer than five. */
const FLUSHES = Int32Array.from({ length: 1 << 13 }, (_, ranks) => (count(ranks) < 5 ? 0 : strengthOfSuit(ranks << 2)))

export const flushStrength = (ranks: Ranks): HandStrength => FLUSHES[ranks >> 2]

/** The best five of five, six or seven cards. */
export function strengthOf(cards: CardSet): HandStrength {
  const [hearts, clubs, diamonds, spades] = cards.suits
  return (
    flushStrength(hearts) ||
    flushStrength(clubs) ||
    flushStrength(diamonds) ||
    flushStrength(spades) ||
    strengthOfRanks(cards)
  )
}
