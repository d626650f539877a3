import { above, ACE, bit, count, highest, lowest, type CardSet } from './card-set'
import type { CardId } from './cards'
import {
  addsGutshot,
  addsOpenEnded,
  isBackdoorFlushDrawToNuts,
  isComboDraw,
  isFlushDraw,
  isFlushDrawToNuts,
  isPairPlusDraw,
} from './draws'
import { HandClass } from './hand-classes'
import {
  betterKickers,
  exactlyThrice,
  exactlyTwice,
  has,
  holdNutCard,
  kickerTo,
  pocketPair,
  readHand,
  secondRank,
  suitWith,
  thirdRank,
  topRank,
  type HandOnBoard,
  type HandTest,
} from './hand-on-board'
import { getStraightValue, strengthOf, topRanks } from './hand-strength'

const isFullHouse = (cards: CardSet): boolean => cards.thrice !== 0 && count(cards.twice) > 1

const isStrongFullHouse: HandTest = hand => {
  const { hole, board, all } = hand
  const pairs = exactlyTwice(board)
  const trips = exactlyThrice(board)
  if (trips && pairs) return (hole.once & (trips | pairs)) !== 0 || pocketPair(hand) > highest(pairs)
  if (board.four || !isFullHouse(all)) return false
  if (trips) {
    const side = highest(board.once & ~trips)
    return has(hole, side) || pocketPair(hand) > side
  }
  if (count(pairs) === 1) return true
  const upper = highest(pairs)
  return has(hole, upper) || (pocketPair(hand) > upper && has(board, pocketPair(hand)))
}

/** Where the cards hold several full houses, the lowest one counts. */
const isWeakFullHouse: HandTest = ({ hole, all }) => {
  const trips = bit(lowest(all.thrice))
  const pair = bit(lowest(all.twice & ~trips))
  return isFullHouse(all) && (hole.once & (trips | pair)) !== 0
}

const isStraightFlush = (cards: CardSet): number => Math.max(...cards.suits.map(getStraightValue))

/** The five ranks of the flush as one number; 0 for none. */
const getFlushValue = (cards: CardSet): number => {
  const suit = suitWith(5, cards)
  return suit < 0 ? 0 : topRanks(cards.suits[suit], 5)
}

const addsFlush: HandTest = ({ all, board }) => getFlushValue(all) > getFlushValue(board)
const addsStraight: HandTest = ({ all, board }) => getStraightValue(all.once) > getStraightValue(board.once)

/** A hole card stands below four in a row on the board, and nothing makes a better straight. */
const isWeakStraight: HandTest = ({ hole, board, all }) => {
  const top = getStraightValue(all.once)
  const four = 0b1111 << (top - 3)
  return top < ACE && (board.once & four) === four && has(hole, top === 5 ? ACE : top - 4)
}

const isSet: HandTest = ({ hole, board }) => (hole.twice & board.once & ~board.twice) !== 0

/** The kicker to trips with a pair on the board; 0 for none. */
const tripsKicker = (hand: HandOnBoard): number => kickerTo(lowest(exactlyThrice(hand.all) & hand.board.once), hand)

/** Each hole card pairs a card of the board that has no pair there. */
const isTwoPair: HandTest = ({ hole, board }) => count(hole.once & board.once & ~board.twice) === 2

/** Deuces, threes and fours never count as overpairs. */
const isOverpair: HandTest = hand => pocketPair(hand) > Math.max(4, topRank(hand.board))

/** How many kickers beat the one beside top pair; -1 without top pair. A kicker that pairs the board is a weak one. */
const getTopPairKickerIndex = (hand: HandOnBoard): number => {
  const kicker = kickerTo(topRank(hand.board), hand)
  if (!kicker) return -1
  return has(hand.board, kicker) ? 13 : betterKickers(kicker, hand)
}

const isUnderPair: HandTest = hand => {
  const top = topRank(hand.board)
  const pair = pocketPair(hand)
  return pair < top && pair > secondRank(hand.board) && !(hand.board.thrice & bit(top))
}

const isThirdPair: HandTest = hand => {
  const third = thirdRank(hand.board)
  return third > 0 && (hand.hole.twice ? pocketPair(hand) > third : has(hand.hole, third))
}

/** At least three board cards are higher than the pair. */
const isLowPair: HandTest = ({ hole, board, all }) => {
  const pairs = hole.once & all.twice
  const higher = above(lowest(pairs))
  const overcards = [board.once, board.twice, board.thrice, board.four].reduce(
    (sum, ranks) => sum + count(ranks & higher),
    0,
  )
  return pairs !== 0 && overcards >= 3
}

/** A low pair is worth nothing beside two pairs on the turn, or where the river's board is the best hand. */
const lowPairPlays: HandTest = ({ board, all }) => {
  if (board.size === 5) return strengthOf(all) > strengthOf(board)
  return board.size === 3 || count(board.twice) < 2
}

const PREMIUM_OVERCARDS = [...[10, 11, 12, 13].map(rank => bit(ACE) | bit(rank)), bit(13) | bit(12)]
const isTwoPremiumOvercards: HandTest = ({ hole, board }) =>
  PREMIUM_OVERCARDS.includes(hole.once) && lowest(hole.once) > topRank(board)

const beforeTheRiver =
  (test: HandTest): HandTest =>
  hand =>
    hand.board.size < 5 && test(hand)

/** The first test that holds gives the class, so each may rely on those above it having failed. */
const TESTS: readonly [HandClass, HandTest][] = [
  [HandClass.StraightFlush, ({ all, board }) => isStraightFlush(all) > isStraightFlush(board)],
  [HandClass.FourofaKind, ({ all, board }) => all.four !== 0 && !board.four],
  [HandClass.StrongFullHouse, isStrongFullHouse],
  [HandClass.WeakFullHouse, isWeakFullHouse],
  [HandClass.NutFlush, hand => addsFlush(hand) && holdNutCard(suitWith(5, hand.all), hand)],
  [HandClass.FlushNotNut, addsFlush],
  [HandClass.WeakStraight, hand => addsStraight(hand) && isWeakStraight(hand)],
  [HandClass.StrongStraight, addsStraight],
  [HandClass.TopSet, hand => isSet(hand) && pocketPair(hand) === topRank(hand.board)],
  [HandClass.NotTopSet, isSet],
  [HandClass.TripsWithGoodKicker, hand => tripsKicker(hand) > 0 && betterKickers(tripsKicker(hand), hand) < 3],
  [HandClass.TripsWithWeakKicker, hand => tripsKicker(hand) > 0],
  [HandClass.TopTwoPair, hand => isTwoPair(hand) && lowest(hand.hole.once) === secondRank(hand.board)],
  [HandClass.TwoPairNotTop, hand => isTwoPair(hand) && !hand.board.twice],
  [HandClass.TopOverpair, hand => isOverpair(hand) && pocketPair(hand) >= 12],
  [HandClass.MidOverpair, isOverpair],
  [HandClass.TopPairTopKicker, hand => getTopPairKickerIndex(hand) === 0],
  [HandClass.TopPairSecondKicker, hand => getTopPairKickerIndex(hand) === 1],
  [HandClass.TopPairThirdKicker, hand => getTopPairKickerIndex(hand) === 2],
  [HandClass.TopPairWeakKicker, hand => getTopPairKickerIndex(hand) > 2],
  [HandClass.ComboDraw, beforeTheRiver(isComboDraw)],
  [HandClass.PairPlusDraw, beforeTheRiver(isPairPlusDraw)],
  [HandClass.FlushDrawToNuts, beforeTheRiver(isFlushDrawToNuts)],
  [HandClass.FlushDrawNotToNuts, beforeTheRiver(isFlushDraw)],
  [HandClass.OpenEndedStraightDraw, beforeTheRiver(addsOpenEnded)],
  [HandClass.UnderPair, isUnderPair],
  [HandClass.SecondPair, ({ hole, board }) => has(hole, secondRank(board))],
  [HandClass.ThirdPair, isThirdPair],
  [HandClass.LowPair, hand => isLowPair(hand) && lowPairPlays(hand)],
  [HandClass.Gutshot, beforeTheRiver(addsGutshot)],
  [HandClass.BackdoorFlushDrawToNuts, isBackdoorFlushDrawToNuts],
  [HandClass.PremiumOvercards, beforeTheRiver(isTwoPremiumOvercards)],
  [HandClass.AceHigh, ({ hole, board }) => has(hole, ACE) && !(hole.once & board.once)],
  [HandClass.KingHigh, ({ hole, board }) => has(hole, 13) && !has(board, 13)],
]

/** The class of two hole cards on a board of three to five. An ace may be written 1 or 14. */
export function identifyHandType(holeCards: readonly CardId[], boardCards: readonly CardId[]): HandClass {
  const hand = readHand(holeCards, boardCards)
  return TESTS.find(([, holds]) => holds(hand))?.[0] ?? HandClass.Air
}
