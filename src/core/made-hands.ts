import { CardSet } from './card-set'
import { convertCardFormat, type CardId } from './cards'
import { HandRank, strengthOf, type HandStrength } from './hand-strength'

export interface HandValue {
  value: HandRank
  /** The five ranks in the order in which they decide: 2 to 14, the ace as 1 only in the five-high straight. */
  sequence: number[]
}

export function readStrength(strength: HandStrength): HandValue {
  return { value: strength >> 20, sequence: [16, 12, 8, 4, 0].map(shift => (strength >> shift) & 15) }
}

const strengthOfCards = (cards: readonly CardId[]): HandStrength =>
  strengthOf(new CardSet(cards.map(convertCardFormat)))

/** The best five of five, six or seven cards. */
export const evaluateHand = (...cards: CardId[]): HandValue => readStrength(strengthOfCards(cards))

/** Above 0 when the first hand wins, 0 when they split the pot. */
export function compareHands(hand: HandValue, other: HandValue): number {
  if (hand.value !== other.value) return hand.value - other.value
  const place = hand.sequence.findIndex((rank, index) => rank !== other.sequence[index])
  return place < 0 ? 0 : hand.sequence[place] - other.sequence[place]
}

/** Whether two or all of three hands share the best place. */
export function checkBestHandEqualHandValues(...hands: [HandValue, HandValue, HandValue]): boolean {
  const [best, second] = hands.sort((hand, other) => compareHands(other, hand))
  return compareHands(best, second) === 0
}

/**
 * Which two of seven cards (the board's are 1 to 5, the hole cards 6 and 7) are left out of the five that make the hand.
 * Several fives can make the same one: both hole cards are shown before the bare board, and that before a single one.
 */
const LEFT_OUT = [
  ...['12', '13', '14', '15', '23', '24', '25', '34', '35', '45'],
  '67',
  ...['57', '47', '37', '27', '17'],
  ...['56', '46', '36', '26', '16'],
]

/** For the five board cards and then the two hole cards: whether each belongs to the five that make the hand. */
export function cardsInBestHand(cards: readonly CardId[]): boolean[] {
  const best = strengthOfCards(cards)
  const makers = LEFT_OUT.map(out => cards.map((_, index) => !out.includes(String(index + 1))))
  return makers.find(used => strengthOfCards(cards.filter((_, index) => used[index])) === best)!
}

const RANK_WORDS = ['Two', 'Three', 'Four', 'Five', 'Six', 'Seven', 'Eight', 'Nine', 'Ten', 'Jack', 'Queen', 'King']

export function rankToString(rank: number): string {
  return rank === 1 || rank === 14 ? 'Ace' : (RANK_WORDS[rank - 2] ?? String(rank))
}

interface HandWording {
  name: string
  /** From the words of the five ranks in their order. */
  describe(ranks: string[]): string
}

const WORDINGS: Readonly<Record<HandRank, HandWording>> = {
  [HandRank.HighCard]: { name: 'High Card', describe: ([high]) => `${high} High` },
  [HandRank.Pair]: { name: 'Pair', describe: ([pair, , kicker]) => `Pair of ${pair}s, ${kicker} kicker` },
  [HandRank.TwoPair]: { name: 'Two Pair', describe: ([high, , low]) => `Two Pair, ${high}s and ${low}s` },
  [HandRank.ThreeofaKind]: { name: 'Three of a Kind', describe: ([trips]) => `Three ${trips}s` },
  [HandRank.Straight]: { name: 'Straight', describe: ([high]) => `Straight, ${high} high` },
  [HandRank.Flush]: { name: 'Flush', describe: ([high]) => `Flush, ${high} high` },
  [HandRank.FullHouse]: {
    name: 'Full House',
    describe: ([trips, , , pair]) => `Full House, ${trips}s full of ${pair}s`,
  },
  [HandRank.FourofaKind]: { name: 'Four of a Kind', describe: ([quads]) => `Four ${quads}s` },
  [HandRank.StraightFlush]: {
    name: 'Straight Flush',
    describe: ([high]) => (high === 'Ace' ? 'Royal Flush' : `Straight Flush, ${high} high`),
  },
}

const UNKNOWN_HAND = 'Unknown Hand'

export const handValueToString = (value: HandRank): string => WORDINGS[value]?.name ?? UNKNOWN_HAND

/** The hand as the table names it at a showdown. */
export function getShowdownHandDescription(hand: HandValue | undefined): string {
  return (hand && WORDINGS[hand.value]?.describe(hand.sequence.map(rankToString))) ?? UNKNOWN_HAND
}
