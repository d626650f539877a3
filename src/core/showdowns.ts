import type { CardNumber } from './cards'
import { withoutCards, type ComboWeights, type HoleCards } from './combos'
import { PiledRange, Piles, placesOf } from './piles'
import { deckWithout, runouts } from './runouts'
import { strengthOfSeven } from './seven-cards'

type Board = readonly CardNumber[]

/** Counts the hands that met by their weights, and those that the hero won less those that he lost. */
class Score {
  met = 0
  won = 0

  /** 0 to 1, with a split pot as half a win. Not a number if nobody met; rounding may leave a trace of hands taken out. */
  get equity(): number {
    return this.met > 1e-6 ? (1 + this.won / this.met) / 2 : NaN
  }
}

/** The hero's equity against one hand on a flop, turn or river. */
export function equityAgainstHand(board: Board, hero: HoleCards, villain: HoleCards): number {
  const score = new Score()
  for (const [a, b, c, d, e] of runouts(board, deckWithout(board, hero, villain))) {
    const mine = strengthOfSeven(a, b, c, d, e, hero[0], hero[1])
    const theirs = strengthOfSeven(a, b, c, d, e, villain[0], villain[1])
    score.met++
    score.won += Math.sign(mine - theirs)
  }
  return score.equity
}

/** The hero's equity against a range on a flop, turn or river. */
export function equityAgainstRange(board: Board, hero: HoleCards, villain: ComboWeights): number {
  const boards = runouts(board, deckWithout(board, hero))
  const range = new PiledRange(withoutCards(villain, [...board, ...hero]))
  const piles = new Piles(board, [range])
  const score = new Score()
  for (const full of boards) {
    const [a, b, c, d, e] = full
    const mine = strengthOfSeven(a, b, c, d, e, hero[0], hero[1])
    piles.layOut(full)
    for (let pile = 0; pile < piles.size; pile++) {
      score.met += range.weights[pile]
      score.won += range.weights[pile] * Math.sign(mine - piles.strengths[pile])
    }
  }
  return score.equity
}

/** A range on the way up from its weakest hands: what lies below, in all and with each card. */
class Climb {
  below = 0
  readonly belowWith = new Float64Array(52)

  constructor(
    private readonly range: PiledRange,
    private readonly cards: Uint8Array,
  ) {}

  pass(pile: number): void {
    const { cards, belowWith } = this
    const { weights, parts } = this.range
    this.below += weights[pile]
    const end = placesOf(pile + 1)
    for (let place = placesOf(pile); place < end; place++) belowWith[cards[place]] += parts[place]
  }

  /** How much a pile of the other range beats here. Hands that share a card don't meet. */
  beatenBy(other: PiledRange, pile: number): number {
    const { cards, belowWith } = this
    const { parts } = other
    let weight = this.below * other.weights[pile]
    const end = placesOf(pile + 1)
    for (let place = placesOf(pile); place < end; place++) weight -= belowWith[cards[place]] * parts[place]
    return weight
  }
}

/** On how many of all full boards a combo can be out that the known cards leave. */
function shareOfBoards(known: Board): number {
  const deck = 52 - known.length
  return (47 * 46) / (deck * (deck - 1))
}

/**
 * The equity of one range against another, over full boards that begin with the known cards. All hands meet at once: both
 * ranges are walked through from the weakest hands up, and each hand beats what lies below it.
 */
export function equityOfRanges(
  known: Board,
  boards: readonly Board[],
  hero: ComboWeights,
  villain: ComboWeights,
): number {
  const mine = new PiledRange(withoutCards(hero, known))
  const theirs = new PiledRange(withoutCards(villain, known))
  const piles = new Piles(known, [mine, theirs])
  // A combo shares both cards with itself, so it would be counted out once too often.
  const twins = withoutCards(hero, known).reduce((sum, weight, combo) => sum + weight * villain[combo], 0)
  const score = new Score()
  for (const board of boards) {
    piles.layOut(board)
    const order = piles.sorted()
    const myClimb = new Climb(mine, piles.cards)
    const theirClimb = new Climb(theirs, piles.cards)
    for (let start = 0, end = 0; start < order.length; start = end) {
      const strength = piles.strengths[order[start]]
      for (; piles.strengths[order[end]] === strength; end++) {
        score.won += theirClimb.beatenBy(mine, order[end]) - myClimb.beatenBy(theirs, order[end])
      }
      for (let place = start; place < end; place++) {
        myClimb.pass(order[place])
        theirClimb.pass(order[place])
      }
    }
    score.met += myClimb.below * theirClimb.below + twins * shareOfBoards(known)
    for (let card = 0; card < 52; card++) score.met -= myClimb.belowWith[card] * theirClimb.belowWith[card]
  }
  return score.equity
}
