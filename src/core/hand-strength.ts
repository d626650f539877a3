import { ACE, bit, type CardSet, count, highest, type Ranks } from './card-set'
import type { CardNumber } from './cards'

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
function strengthOfRanks({ once, twice, thrice, four }: RankCounts): HandStrength {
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

/*
 * Seven cards are judged millions at a time, so their strengths are looked up. Without suits there are 49,205 different
 * hands. Each rank counts in base 5 (it occurs 0 to 4 times): the ranks 2 to 8 in the low 17 bits of one number, 9 to
 * ace above them. Adding the seven cards' numbers gives the hand's. Its low part tells where the hands with these low
 * ranks start in the table, its high part the place among them.
 */
const LOW_RANKS = [2, 3, 4, 5, 6, 7, 8]
const HIGH_RANKS = [9, 10, 11, 12, 13, ACE]
const LOW_BITS = 17
const LOW_PART = (1 << LOW_BITS) - 1

interface PartialHand extends RankCounts {
  size: number
  /** Its ranks counted in base 5. */
  code: number
}

/** Every choice of up to seven cards of these ranks. */
function partialHands(ranks: readonly number[]): PartialHand[] {
  const hands: PartialHand[] = [{ size: 0, code: 0, once: 0, twice: 0, thrice: 0, four: 0 }]
  ranks.forEach((rank, place) => {
    for (const withoutRank of [...hands]) {
      let hand = withoutRank
      for (let times = 1; times <= 4 && hand.size < 7; times++) {
        hand = {
          size: hand.size + 1,
          code: hand.code + 5 ** place,
          once: hand.once | bit(rank),
          twice: hand.twice | (hand.once & bit(rank)),
          thrice: hand.thrice | (hand.twice & bit(rank)),
          four: hand.four | (hand.thrice & bit(rank)),
        }
        hands.push(hand)
      }
    }
  })
  return hands
}

const STARTS = new Uint16Array(5 ** LOW_RANKS.length)
const PLACES = new Uint16Array(5 ** HIGH_RANKS.length)
const STRENGTHS = new Int32Array(49_205)

function fillTables(): void {
  const highHands: PartialHand[][] = Array.from({ length: 8 }, () => [])
  for (const high of partialHands(HIGH_RANKS)) PLACES[high.code] = highHands[high.size].push(high) - 1
  let next = 0
  for (const low of partialHands(LOW_RANKS)) {
    STARTS[low.code] = next
    for (const high of highHands[7 - low.size]) {
      STRENGTHS[next++] = strengthOfRanks({
        once: low.once | high.once,
        twice: low.twice | high.twice,
        thrice: low.thrice | high.thrice,
        four: low.four | high.four,
      })
    }
  }
}
fillTables()

const perCard = (value: (rank: number, suit: number) => number): Int32Array =>
  Int32Array.from({ length: 52 }, (_, card) => value((card % 13) + 2, Math.floor(card / 13)))

/** What a card adds to the number of its hand's ranks. */
export const RANK_KEYS = perCard(rank =>
  rank <= 8 ? 5 ** LOW_RANKS.indexOf(rank) : 5 ** HIGH_RANKS.indexOf(rank) * 2 ** LOW_BITS,
)
/** The bit of a card's rank in its own suit, nothing in the other three. */
export const SUITED_RANKS = [0, 1, 2, 3].map(wanted => perCard((rank, suit) => (suit === wanted ? bit(rank) : 0)))
/** Four bits count the cards of each suit. */
const SUIT_KEYS = perCard((_, suit) => 1 << (4 * suit))
/** Added to the counts, this carries five and more into the highest of the four bits. */
const THREE_OF_EACH = 0x3333
const FIVE_OF_ONE = 0x8888

/** The strength of seven cards by the sum of their `RANK_KEYS`, where no suit has five. */
export function lookUpRanks(keys: number): HandStrength {
  return STRENGTHS[STARTS[keys & LOW_PART] + PLACES[keys >> LOW_BITS]]
}

/** The best five of seven different cards. */
export function strengthOfSeven(
  a: CardNumber,
  b: CardNumber,
  c: CardNumber,
  d: CardNumber,
  e: CardNumber,
  f: CardNumber,
  g: CardNumber,
): HandStrength {
  const suits = SUIT_KEYS[a] + SUIT_KEYS[b] + SUIT_KEYS[c] + SUIT_KEYS[d] + SUIT_KEYS[e] + SUIT_KEYS[f] + SUIT_KEYS[g]
  const five = (suits + THREE_OF_EACH) & FIVE_OF_ONE
  if (five) {
    const ranks = SUITED_RANKS[highest(five) >> 2]
    return flushStrength(ranks[a] | ranks[b] | ranks[c] | ranks[d] | ranks[e] | ranks[f] | ranks[g])
  }
  return lookUpRanks(
    RANK_KEYS[a] + RANK_KEYS[b] + RANK_KEYS[c] + RANK_KEYS[d] + RANK_KEYS[e] + RANK_KEYS[f] + RANK_KEYS[g],
  )
}
