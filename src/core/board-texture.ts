import { ACE, above, bit, CardSet, count, highest } from './card-set'
import { convertCardFormat, type CardId } from './cards'

/** The texts are shown as they stand and stored with played hands. */
export enum BoardTexture {
  FourFlushCards = '4 Flush Cards',
  FourStraightCards = '4 Straight Cards',
  ThreeFlushCards = '3 Flush Cards',
  ThreePairedCards = '3 Paired Cards',
  LowCards = 'Low Cards',
  HighCard = 'High Card',
}

const suited = (board: CardSet): number => Math.max(...board.suits.map(count))

/** Four ranks lie within five neighbouring ones. The ace also counts as 1. */
const isFourStraightCards = ({ once }: CardSet): boolean => {
  const ranks = once | ((once >> (ACE - 1)) & bit(1))
  for (let lowest = 1; lowest <= 10; lowest++) if (count((ranks >> lowest) & 0b11111) >= 4) return true
  return false
}

/** The first that holds tells the texture. */
const TESTS: readonly [BoardTexture, (board: CardSet) => boolean][] = [
  [BoardTexture.ThreePairedCards, board => board.thrice !== 0 || count(board.twice) > 1],
  [BoardTexture.FourFlushCards, board => suited(board) >= 4],
  [BoardTexture.FourStraightCards, isFourStraightCards],
  [BoardTexture.ThreeFlushCards, board => suited(board) === 3],
  [BoardTexture.LowCards, board => !(board.once & above(9))],
]

/** The texture of a flop, turn or river. */
export function identifyBoardTexture(boardCards: readonly CardId[]): BoardTexture {
  const board = new CardSet(boardCards.map(convertCardFormat))
  return TESTS.find(([, holds]) => holds(board))?.[0] ?? BoardTexture.HighCard
}

/** The rank that nobody can beat, nor ever will, beside four of a kind on the board. None on other boards. */
export function bestKicker(boardCards: readonly CardId[]): number | undefined {
  const { four } = new CardSet(boardCards.map(convertCardFormat))
  if (!four) return undefined
  return four === bit(ACE) ? ACE - 1 : ACE
}

/** Whether the best hand lies on the board, so that nobody can win: an ace-high straight, or four of a kind. */
export function isBestHandOnBoard(boardCards: readonly CardId[]): boolean {
  const board = new CardSet(boardCards.map(convertCardFormat))
  if (board.size === 5 && board.once === above(9)) return suited(board) < 3 || suited(board) === 5
  return highest(board.once & ~board.four) === bestKicker(boardCards)
}
