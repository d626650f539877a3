import { convertCardFormat, getFirstCard, getSecondCard, type CardId, type ComboId } from './cards'
import { HandRank } from './hand-strength'
import { evaluateHand, type HandValue } from './made-hands'

/** Which hands without two pair a villain goes on with after the flop. */
export enum DrawFilter {
  All,
  MidPairStrongDraw,
  BottomPairGutshot,
  DontCalculate,
}

/** What the villain goes on with after the flop, by the preflop line. In a line that isn't here, only strong draws. */
const DRAW_FILTERS: Readonly<Record<string, DrawFilter>> = {
  oRaiseHJ_uCallCO: DrawFilter.All,
  oRaiseCO_uCallBTN: DrawFilter.All,
  oRaiseBTN_uCallBB: DrawFilter.All,
  oRaiseLJ_uCallBTN: DrawFilter.All,
  uRaiseCO_oRaiseBB_uCallCO: DrawFilter.All,
  uRaiseBTN_oRaiseBB_uCallBTN: DrawFilter.All,
  uRaiseHJ_oRaiseSB_uCallHJ: DrawFilter.All,
  uRaiseHJ_oCallCO: DrawFilter.MidPairStrongDraw,
  uRaiseCO_oCallBTN: DrawFilter.MidPairStrongDraw,
  uRaiseLJ_oCallBTN: DrawFilter.MidPairStrongDraw,
  uRaiseBTN_oCallBB: DrawFilter.MidPairStrongDraw,
  oRaiseBTN_uRaiseBB_oCallBTN: DrawFilter.MidPairStrongDraw,
  oRaiseLJ_uRaiseBTN_oCallLJ: DrawFilter.MidPairStrongDraw,
  oRaiseLJ_uRaiseBB_oCallLJ: DrawFilter.MidPairStrongDraw,
  oRaiseCO_uRaiseSB_oCallCO: DrawFilter.MidPairStrongDraw,
}

export const continuesWithInScenario = (line: string): DrawFilter | undefined => DRAW_FILTERS[line]

export enum DrawValue {
  NoDraw,
  Gutshot,
  StrongDraw,
}

export enum PairLevel {
  BottomPair,
  MidPair,
  TopPair,
}

const ascending = (ranks: readonly number[]): number[] => [...ranks].sort((rank, other) => rank - other)
const span = (ranks: readonly number[]): number => ranks[ranks.length - 1] - ranks[0]

function straightDraw(four: readonly number[]): DrawValue {
  if (span(four) === 3 && four[3] !== 14) return DrawValue.StrongDraw
  return span(four) === 4 ? DrawValue.Gutshot : DrawValue.NoDraw
}

/** The ace closes one end of these. They count only where all five ranks differ. */
const isOneEnded = ([a, b, c, d, e]: readonly number[]): boolean =>
  e === 14 && ([b, c, d].join() === '11,12,13' || [a, b, c].join() === '2,3,4')

/** Two inside draws at once, such as 3-5-6-7-9. */
const isDoubleGutshot = ([a, b, c, d, e]: readonly number[]): boolean =>
  e - a === 6 && b - a > 1 && e - d > 1 && new Set([a, b, c, d, e]).size === 5

/** How good a draw five cards are. An ace counts only as it is written, 1 or 14. */
export function drawValue(...cards: CardId[]): DrawValue {
  const suits = cards.map(card => card[0])
  if (suits.some(suit => suits.filter(other => other === suit).length >= 4)) return DrawValue.StrongDraw
  const ranks = ascending(cards.map(card => Number(card.slice(1))))
  if (isDoubleGutshot(ranks)) return DrawValue.StrongDraw
  const different = [...new Set(ranks)]
  if (different.length < 4) return DrawValue.NoDraw
  const draws = [straightDraw(different.slice(0, 4)), straightDraw(different.slice(-4))]
  return Math.max(...draws, isOneEnded(different) ? DrawValue.Gutshot : DrawValue.NoDraw)
}

/** Whether the pair in a hand is at least as high as the flop's middle or lowest card. On a paired flop none is. */
export function higherOrEqualPair(flop: readonly CardId[], hand: HandValue, level: PairLevel): boolean {
  const [bottom, middle, top] = ascending(flop.map(card => (convertCardFormat(card) % 13) + 2))
  const [pair, ...others] = hand.sequence
  if (bottom === middle || middle === top || !others.includes(pair)) return false
  return level !== PairLevel.TopPair && pair >= (level === PairLevel.MidPair ? middle : bottom)
}

/** Whether a villain goes on with a combo after the flop. Two pair and better always do. */
export function continuesOnFlop(flop: readonly CardId[], combo: ComboId, filter: DrawFilter | undefined): boolean {
  if (filter === DrawFilter.All || filter === DrawFilter.DontCalculate) return true
  const cards = [...flop, getFirstCard(combo), getSecondCard(combo)]
  const hand = evaluateHand(...cards)
  const draw = drawValue(...cards)
  if (hand.value >= HandRank.TwoPair || draw === DrawValue.StrongDraw) return true
  if (filter === DrawFilter.MidPairStrongDraw) return higherOrEqualPair(flop, hand, PairLevel.MidPair)
  return (
    filter === DrawFilter.BottomPairGutshot &&
    (draw === DrawValue.Gutshot || higherOrEqualPair(flop, hand, PairLevel.BottomPair))
  )
}
