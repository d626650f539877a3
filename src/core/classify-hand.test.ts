/*
 * Runs written hands through the classifier and written boards through the texture check, and
 * compares the names that come out. The table of hands serves two tests: one classifies each row,
 * the other counts the different classes in the rows, so a new class needs a row here and new
 * totals below. Classes are compared by their enum key, which makes a failure readable and ties
 * the rows to the spelling of `HandClass`.
 */
import { expect, test } from 'vitest'
import { cards } from '../../tools/testing/hands'
import { identifyBoardTexture } from './board-texture'
import { convertAcesTo1 } from './cards'
import { identifyHandType } from './classify-hand'
import { getAllHandTypeDisplayNames, getHandTypeExplanation, getHandTypeName, HandClass } from './hand-classes'

/**
 * Each row holds the expected class, the hole cards and the board. Many rows sit on a boundary:
 * fours on 3-3-2 are Air because an overpair must beat rank 4, and threes on K-K-Q-Q are Air
 * because a low pair counts for nothing beside two pairs on the turn.
 */
const HANDS: [keyof typeof HandClass, string, string][] = [
  ['StraightFlush', 'As 7s', '2s 3s 4s 5s 6s'],
  ['FourofaKind', '9s 9h', '9d 9c 2h'],
  ['StrongFullHouse', '5s 5h', '7d 7c 7h'],
  ['StrongFullHouse', '5s 2h', 'Kd Kc Kh 5d 5c'],
  ['StrongFullHouse', '9s 9h', '9d 4c 4h'],
  ['StrongFullHouse', 'Qs Qh', 'Qd 9c 9h 4d 4c'],
  ['WeakFullHouse', '3s 3h', 'Kd Kc Kh 5d 5c'],
  ['WeakFullHouse', 'As Ah', '9d 9c 9h 9s Kd'],
  ['WeakFullHouse', '4s 2h', '9d 9c 4h 4d Kc'],
  ['NutFlush', 'Ks 2s', 'As 7s 9s'],
  ['FlushNotNut', 'Qs 2s', 'As 7s 9s'],
  ['StrongStraight', 'As 7h', '2d 3c 4h 5d 6c'],
  ['StrongStraight', 'As 6h', '2d 3c 4h 5d Kc'],
  ['StrongStraight', 'Ts 2h', 'Jd Qc Kh Ad'],
  ['WeakStraight', 'As Kh', '2d 3c 4h 5d 9c'],
  ['TopSet', '9s 9h', '9d 5c 2h'],
  ['NotTopSet', '5s 5h', '9d 5c 2h'],
  ['TripsWithGoodKicker', '9s Jh', '9d 9c Ah'],
  ['TripsWithWeakKicker', '9s Jh', '9d 9c 4h'],
  ['TopTwoPair', 'Ks Qh', 'Kd Qc 7h 7d'],
  ['TwoPairNotTop', 'Ks 2h', 'Kd Qc 2d'],
  ['TopOverpair', 'Ks Kh', 'Jd 7c 2h'],
  ['MidOverpair', 'Ts Th', '9d 8c 2h'],
  ['TopPairTopKicker', 'As Qh', 'Ad Kc 2h'],
  ['TopPairSecondKicker', 'Ks Qh', 'Kd 7c 2h'],
  ['TopPairThirdKicker', 'Ks Jh', 'Kd 7c 2h'],
  ['TopPairWeakKicker', 'Ks Th', 'Kd 7c 2h'],
  ['TopPairWeakKicker', 'Ks 2h', 'Kd 7c 7h 2d'],
  ['FlushDrawToNuts', 'Ks 2s', 'As 7s 9d'],
  ['ComboDraw', 'Ah Kh', 'Qh Jd 2h 9c'],
  ['PairPlusDraw', 'Ts 7h', '9d 8c 7d'],
  ['FlushDrawNotToNuts', 'Qs 2s', 'As 7s 9d'],
  ['OpenEndedStraightDraw', 'Ts 7h', '9d 8c 7d 5h'],
  ['UnderPair', '8s 8h', 'Kd Kc 7h'],
  ['SecondPair', 'Qs 2h', 'Kd Qc 7h 7d 2c'],
  ['ThirdPair', 'Ks 7h', 'Ad 8c 7d'],
  ['PremiumOvercards', 'As Th', '9d 5c 2h'],
  ['Gutshot', 'As Kh', 'Qd Jc 2h'],
  ['LowPair', '5s 5h', 'Kd Kc 7h'],
  ['BackdoorFlushDrawToNuts', 'Ah 5h', '9h 7c 2d'],
  ['AceHigh', 'Ac 5d', '9h 7h 2h'],
  ['AceHigh', 'As Th', '9d 5c 2h 7d 3c'],
  ['KingHigh', 'Ks 5h', 'Qd 9c 2h'],
  ['Air', 'Qh 5h', 'Ah 7c 2d'],
  ['Air', '4s 4h', '3d 3c 2h'],
  ['Air', '3s 3h', 'Kd Kc Qh Qd 9c'],
  ['Air', '3s 3h', 'Kd Kc Qh Qd'],
]

test.each(HANDS)('%s: %s on %s', (name, hole, board) => {
  expect(HandClass[identifyHandType(cards(hole), cards(board))]).toBe(name)
  // An ace may come in as 1 or 14, so the hole cards are tried again with it written as 1, while
  // the board stays as it was. The class must not change.
  expect(HandClass[identifyHandType(cards(hole).map(convertAcesTo1), cards(board))]).toBe(name)
})

test('every class was met, and has its name and explanation', () => {
  // The 34 entries of the classifier's list and the fallback Air make 35, so a class that loses
  // its last row fails here.
  expect(new Set(HANDS.map(([name]) => name)).size).toBe(35)
  const names = getAllHandTypeDisplayNames()
  // Two fewer names than classes differ, since some classes share a display name. The first and
  // last entries pin the order of the list.
  expect([names.length, new Set(names).size, names[0], names[34]]).toEqual([35, 33, 'Straight Flush', 'Air'])
  expect(getHandTypeName(HandClass.NotTopSet)).toBe('Set')
  // Explanations are looked up by display name, so 33 different ones mean that no two names share
  // a text.
  expect(new Set(names.map(getHandTypeExplanation)).size).toBe(33)
})

// Several boards fit more than one texture, and these rows fix which one wins. 9h 7h 2h 8s 6d has
// three hearts but counts as four to a straight, and 2h to 6h counts as a flush board before a
// straight one.
test.each([
  ['Ks Kh 7d', 'High Card'],
  ['Ts 8h 2d', 'High Card'],
  ['As 7h 2d', 'High Card'],
  ['7s 7h 2d', 'Low Cards'],
  ['4s 5h 6d 9c', 'Low Cards'],
  ['7s 7h 7d', '3 Paired Cards'],
  ['7s 7h 2d 2c', '3 Paired Cards'],
  ['Kh Ks 7h 5h 2h', '4 Flush Cards'],
  ['2h 3h 4h 5h 6h', '4 Flush Cards'],
  ['As 2h 3d 4c', '4 Straight Cards'],
  ['5s 6h 8d 9c', '4 Straight Cards'],
  ['9h 7h 2h 8s 6d', '4 Straight Cards'],
  ['Js Qh Kd Ac', '4 Straight Cards'],
  ['9h 7h 2h', '3 Flush Cards'],
])('the texture of %s is %s', (board, texture) => {
  expect(identifyBoardTexture(cards(board))).toBe(texture)
})
