import type { CardNumber } from './cards'
import { comboNumber, FIRST_CARDS, SECOND_CARDS, withoutCards, type ComboWeights, type HoleCards } from './combos'
import { Flushes } from './flushes'
import { PILE_OF, PileJudge, PILES } from './piles'
import { deckWithout, runouts } from './runouts'
import { strengthOfSeven } from './seven-cards'

type Board = readonly CardNumber[]

/** 0 to 1, with a split pot as half a win. Not a number if nobody met; rounding may leave a trace of hands taken out. */
export const equityOf = (won: number, met: number): number => (met > 1e-6 ? (1 + won / met) / 2 : NaN)

/** The hero's equity against one hand on a flop, turn or river. */
export function equityAgainstHand(board: Board, hero: HoleCards, villain: HoleCards): number {
  const boards = runouts(board, deckWithout(board, hero, villain))
  let won = 0
  for (const [a, b, c, d, e] of boards) {
    const mine = strengthOfSeven(a, b, c, d, e, hero[0], hero[1])
    const theirs = strengthOfSeven(a, b, c, d, e, villain[0], villain[1])
    won += Math.sign(mine - theirs)
  }
  return equityOf(won, boards.length)
}

/** The hero's equity against a range on a flop, turn or river. */
export function equityAgainstRange(board: Board, hero: HoleCards, villain: ComboWeights): number {
  const range = withoutCards(villain, [...board, ...hero])
  const weights = new Float64Array(PILES)
  /** What each card has in the piles. A known card has nothing there. */
  const weightsWith = Array.from({ length: 52 }, () => new Float64Array(PILES))
  range.forEach((weight, combo) => {
    for (const part of [weights, weightsWith[FIRST_CARDS[combo]], weightsWith[SECOND_CARDS[combo]]]) {
      part[PILE_OF[combo]] += weight
    }
  })

  const judge = new PileJudge()
  const flushes = new Flushes()
  let met = 0
  let won = 0
  for (const full of runouts(board, deckWithout(board, hero))) {
    const [a, b, c, turn, river] = full
    const mine = strengthOfSeven(a, b, c, turn, river, hero[0], hero[1])
    const strengths = judge.on(full)
    const withTurn = weightsWith[turn]
    const withRiver = weightsWith[river]
    for (let pile = 0; pile < PILES; pile++) {
      const weight = weights[pile] - withTurn[pile] - withRiver[pile]
      met += weight
      won += weight * Math.sign(mine - strengths[pile])
    }
    // The combo of turn and river was taken out twice.
    const both = comboNumber([turn, river])
    met += range[both]
    won += range[both] * Math.sign(mine - strengths[PILE_OF[both]])

    flushes.find(full)
    for (let place = 0; place < flushes.size; place++) {
      const combo = flushes.combos[place]
      const difference = Math.sign(mine - flushes.strengths[place]) - Math.sign(mine - strengths[PILE_OF[combo]])
      won += range[combo] * difference
    }
  }
  return equityOf(won, met)
}
