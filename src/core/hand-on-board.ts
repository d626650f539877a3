import { above, ALL_RANKS, below, bit, CardSet, count, highest, type Ranks } from './card-set'
import { convertCardFormat, type CardId } from './cards'

/** Two hole cards on a board. What they add is judged by looking at the board alone as well. */
export interface HandOnBoard {
  hole: CardSet
  board: CardSet
  all: CardSet
}

export type HandTest = (hand: HandOnBoard) => boolean

/** An ace may be written 1 or 14. */
export function readHand(holeCards: readonly CardId[], boardCards: readonly CardId[]): HandOnBoard {
  const hole = holeCards.map(convertCardFormat)
  const board = boardCards.map(convertCardFormat)
  return { hole: new CardSet(hole), board: new CardSet(board), all: new CardSet(hole, board) }
}

export const has = (cards: CardSet, rank: number): boolean => (cards.once & bit(rank)) !== 0
export const exactlyTwice = (cards: CardSet): Ranks => cards.twice & ~cards.thrice
export const exactlyThrice = (cards: CardSet): Ranks => cards.thrice & ~cards.four

/** The board's highest, second and third rank, however often each occurs; 0 where it has fewer. */
export const topRank = (board: CardSet): number => highest(board.once)
export const secondRank = (board: CardSet): number => highest(board.once & below(topRank(board)))
export const thirdRank = (board: CardSet): number => highest(board.once & below(secondRank(board)))

/** The rank of a pocket pair, or 0. */
export const pocketPair = ({ hole }: HandOnBoard): number => highest(hole.twice)

/** The hole card beside the one that has this rank; 0 unless exactly one of them has it. */
export const kickerTo = (rank: number, { hole }: HandOnBoard): number =>
  has(hole, rank) ? highest(hole.once & ~bit(rank)) : 0

/** How many kickers would be better. Ranks on the board are none, since everyone has them. */
export const betterKickers = (kicker: number, { board }: HandOnBoard): number => count(above(kicker) & ~board.once)

/** The suit with at least so many cards, as its place in `suits`; -1 for none. */
export const suitWith = (cards: number, { suits }: CardSet): number => suits.findIndex(ranks => count(ranks) >= cards)

/** Whether the hole cards hold the highest card of a suit that the board leaves. */
export const holdNutCard = (suit: number, { hole, board }: HandOnBoard): boolean =>
  (hole.suits[suit] & bit(highest(ALL_RANKS & ~board.suits[suit]))) !== 0
