/*
 * Finds flush and straight draws in sets of ranks kept as bits, where bit n stands for rank n and
 * the ace is bit 14. A draw counts for the player only if the hole cards contribute to it, so the
 * tests compare all cards with the board alone or ask for a hole card in the suit. The combined
 * draws at the end are built from the single ones.
 */
import { ACE, bit, count, type CardSet } from './card-set'
import { exactlyTwice, holdNutCard, suitWith, type HandOnBoard, type HandTest } from './hand-on-board'

const flushDrawSuit = ({ hole, all }: HandOnBoard): number => {
  const suit = suitWith(4, all)
  return suit >= 0 && hole.suits[suit] ? suit : -1
}
export const isFlushDraw: HandTest = hand => flushDrawSuit(hand) >= 0
export const isFlushDrawToNuts: HandTest = hand => isFlushDraw(hand) && holdNutCard(flushDrawSuit(hand), hand)

/** Only a flop leaves two cards to come. */
const backdoorSuit = ({ hole, board, all }: HandOnBoard): number =>
  board.size === 3 ? all.suits.findIndex((ranks, suit) => count(ranks) === 3 && hole.suits[suit]) : -1
export const isBackdoorFlushDrawToNuts: HandTest = hand =>
  backdoorSuit(hand) >= 0 && holdNutCard(backdoorSuit(hand), hand)

const ACE_TO_FOUR = 0b0_0000_0001_1100 | bit(ACE)
const JACK_TO_ACE = 0b1111 << 11

const isOpenEndedStraightDraw = ({ once }: CardSet): boolean => {
  const closed = [ACE_TO_FOUR, JACK_TO_ACE].some(four => (once & four) === four)
  // A bit survives the three shifts only if the three ranks above it are there too: 7-8-9-10
  // leaves bit 7.
  return !closed && (once & (once >> 1) & (once >> 2) & (once >> 3)) !== 0
}

/**
 * Bit 4 of `five` is the rank `top`, bit 0 the lowest of the window. Four in a row at either edge
 * are open-ended, except where the ace blocks one side: J-Q-K-A and A-2-3-4.
 */
const isInsideDraw = (five: number, top: number): boolean => {
  if (five === 0b11110) return top === ACE
  if (five === 0b01111) return top === 5
  return count(five) === 4
}

/** The top rank of the best straight that a single rank would complete; 0 for none. */
const isGutshot = ({ once }: CardSet): number => {
  // Copies the ace to rank 1, so that the window from 1 to 5 can see it.
  const ranks = once | ((once >> (ACE - 1)) & bit(1))
  for (let top = ACE; top >= 5; top--) if (isInsideDraw((ranks >> (top - 4)) & 0b11111, top)) return top
  return 0
}

export const addsOpenEnded: HandTest = ({ all, board }) =>
  isOpenEndedStraightDraw(all) && !isOpenEndedStraightDraw(board)
/**
 * A-K on Q-J-2 gives 14 against 0 for the board. A gutshot that the board already has must be
 * beaten by a higher one.
 */
export const addsGutshot: HandTest = ({ all, board }) => isGutshot(all) > isGutshot(board)

export const isComboDraw: HandTest = hand => isFlushDraw(hand) && (addsOpenEnded(hand) || addsGutshot(hand))

export const isPairPlusDraw: HandTest = hand => {
  const { hole, board, all } = hand
  // A pair that lies wholly on the board doesn't count, nor do trips.
  const paired = (hole.once & exactlyTwice(all)) !== 0
  if (!paired || isOpenEndedStraightDraw(board) || isGutshot(board)) return false
  return isFlushDraw(hand) || backdoorSuit(hand) >= 0 || isOpenEndedStraightDraw(all) || isGutshot(all) > 0
}
