import type { SeatName } from '../../../src/core/seats'
import { ALL_HANDS } from '../../../src/core/starting-hands'
import { COMBOS, handNumber, perHand, type PerHand, type Range } from '../hands'
import { LINES, neverRising, offsuitTwin, PAIRS } from '../lines'
import { playOf } from '../nodes'
import { takeAllIns, takeBest, type Question, type Style } from './style'

/** The part of the 4-bets that is left without bluffs. */
const FOUR_BETS = 0.65
const COLD_CALLERS: readonly SeatName[] = ['BTN', 'BB']
/** What is played less often isn't worth learning. */
const RARE = 0.05
/** A block that misses the total by no more combos is passed over for a smaller one. */
const NARROW_MISS = 24

/** How much the mixed strategy's raises count beside the strength of a hand when it is to raise or call. */
const RAISES = 0.1
/** How much weaker each pair below tens counts: it would rather see a flop. */
const SMALL_PAIR = 0.015
const TENS = handNumber('TT')

/** The ranks at which a new block starts. Before the first every hand is a block of its own. */
const BLOCK_STARTS: Readonly<Record<string, string>> = { pairs: '64', A: '974', K: '74', Q: '74' }
const RANKS = 'AKQJT98765432'

/** Hands of a line that are learned as one: 66 55, 44 33 22, and the kickers 7 6 5 and 4 3 2 of high cards; A9 A8. */
function blocksOf(line: readonly number[]): number[][] {
  const starts = BLOCK_STARTS[line === PAIRS ? 'pairs' : ALL_HANDS[line[0]][0]]
  const blocks: number[][] = []
  for (const hand of line) {
    const rank = ALL_HANDS[hand][1]
    const joins = starts && RANKS.indexOf(rank) > RANKS.indexOf(starts[0]) && !starts.includes(rank)
    if (joins) blocks.at(-1)!.push(hand)
    else blocks.push([hand])
  }
  return blocks
}
const BLOCKS = LINES.flatMap(blocksOf)

/** The frequencies of those who get there, so that no line rises towards worse kickers. */
function smoothed(frequencies: PerHand, height: Range): PerHand {
  const smooth = perHand(() => 0)
  for (const line of LINES) {
    const hands = line.filter(hand => height[hand] > 0)
    const values = hands.map(hand => frequencies[hand])
    const weights = hands.map(hand => height[hand])
    neverRising(values, weights).forEach((value, place) => (smooth[hands[place]] = value))
  }
  return smooth
}

/** Whole blocks by how often they are played, until the total is met: every line reads "this kicker and better". */
function playBlocks(total: number, { height, mixed, strength }: Question): Range {
  const often = smoothed(playOf(mixed), height)
  const sum = (hands: number[], value: (hand: number) => number) => hands.reduce((all, hand) => all + value(hand), 0)
  const blocks = BLOCKS.map(block => block.filter(hand => height[hand] > 0))
    .filter(hands => hands.length > 0)
    .map(hands => ({
      hands,
      combos: sum(hands, hand => COMBOS[hand] * height[hand]),
      score: sum(hands, hand => often[hand]) / hands.length + 0.01 * strength[hands[0]],
    }))
    .filter(({ score }) => score > RARE)
    .sort((one, other) => other.score - one.score)
  const play = perHand(() => 0)
  let played = 0
  for (const { hands, combos } of blocks) {
    if (Math.abs(played + combos - total) <= Math.abs(played - total)) {
      for (const hand of hands) play[hand] = height[hand]
      played += combos
    } else if (played + combos - total > NARROW_MISS) break
  }
  return play
}

/** The easy style: no bluffs, no holes. The strongest hands raise, the others that are played call. */
export const simple: Style = question => {
  const { node, height, mixed, raises, calls, strength } = question
  if (mixed.isAllIn) return takeAllIns(question)
  const callsToo = node.bets !== 2 || COLD_CALLERS.includes(node.hero)
  const total = raises * (node.bets === 3 ? FOUR_BETS : 1)
  const play = playBlocks(callsToo ? raises + calls : total, question)
  if (node.bets === 1 && calls === 0) return { raise: play, call: perHand(() => 0) }

  const bets = smoothed(
    perHand(hand => Math.max(mixed.raise[hand], mixed.raise[offsuitTwin(hand)])),
    height,
  )
  const value = (hand: number) =>
    strength[hand] + RAISES * bets[hand] - SMALL_PAIR * Math.max(0, PAIRS.indexOf(hand) - PAIRS.indexOf(TENS))
  const raise = takeBest(total, height, value, hand => play[hand] > 0)
  return { raise, call: perHand(hand => (callsToo ? play[hand] - raise[hand] : 0)) }
}
