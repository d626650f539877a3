import type { CardNumber } from './cards'
import { comboNumber, COMBOS_WITH, FIRST_CARDS, SECOND_CARDS, withoutCards, type ComboWeights } from './combos'
import { Flushes } from './flushes'
import { PILE_OF, PileJudge, PILES, type PileStrengths } from './piles'
import type { Runout } from './runouts'
import { equityOf } from './showdowns'

/** Each pile has eight places for how much of it holds which card: four suits of the first card, and of the second. */
const PLACES = 8
const placeOf = (card: CardNumber, combo: number): number => PLACES * PILE_OF[combo] + Math.floor(card / 13)
const FIRST_PLACES = Uint16Array.from(FIRST_CARDS, placeOf)
const SECOND_PLACES = Uint16Array.from(SECOND_CARDS, (card, combo) => placeOf(card, combo) + 4)

/** The card of each place. */
const CARDS = new Uint8Array(PLACES * PILES)
FIRST_PLACES.forEach((place, combo) => (CARDS[place] = FIRST_CARDS[combo]))
SECOND_PLACES.forEach((place, combo) => (CARDS[place] = SECOND_CARDS[combo]))

/** A range as it lies on a board, in piles. */
class PiledRange {
  readonly weights = new Float64Array(PILES)
  /** What lies in the places of the piles. */
  readonly parts = new Float64Array(PLACES * PILES)
  /** How much of the hands that have been passed holds each card. */
  readonly passedWith = new Float64Array(52)
  private readonly allWeights: Float64Array
  private readonly allParts: Float64Array

  constructor(readonly combos: ComboWeights) {
    combos.forEach((weight, combo) => this.add(combo, weight))
    this.allWeights = this.weights.slice()
    this.allParts = this.parts.slice()
  }

  /** Begins a new board: leaves in the piles what doesn't hold one of these cards and is no flush. */
  layOut(cards: readonly CardNumber[], flushes: Flushes): void {
    this.weights.set(this.allWeights)
    this.parts.set(this.allParts)
    this.passedWith.fill(0)
    cards.forEach((card, place) => {
      for (const combo of COMBOS_WITH[card]) this.add(combo, -this.combos[combo])
      // A combo of two of the cards is taken out with each of them.
      for (const other of cards.slice(0, place)) {
        const combo = comboNumber([card, other])
        this.add(combo, this.combos[combo])
      }
    })
    for (let place = 0; place < flushes.size; place++) {
      const combo = flushes.combos[place]
      this.add(combo, -this.combos[combo])
    }
  }

  private add(combo: number, weight: number): void {
    this.weights[PILE_OF[combo]] += weight
    this.parts[FIRST_PLACES[combo]] += weight
    this.parts[SECOND_PLACES[combo]] += weight
  }
}

/** On how many of all full boards a combo can be out that the known cards leave. */
function shareOfBoards(known: readonly CardNumber[]): number {
  const deck = 52 - known.length
  return (47 * 46) / (deck * (deck - 1))
}

/**
 * The equity of one range against another, over full boards that begin with the known cards.
 *
 * All hands of a board meet at once. Both ranges are walked through from the weakest hands up, and each hand beats what
 * lies below it in the other range, except for the hands that share one of its cards: these it never meets.
 */
export function equityOfRanges(
  known: readonly CardNumber[],
  boards: readonly Runout[],
  hero: ComboWeights,
  villain: ComboWeights,
): number {
  const mine = new PiledRange(withoutCards(hero, known))
  const theirs = new PiledRange(withoutCards(villain, known))
  // A combo shares both cards with itself, so it would be counted out once too often.
  const twins = mine.combos.reduce((sum, weight, combo) => sum + weight * theirs.combos[combo], 0)
  const twinsMet = twins * shareOfBoards(known)
  const judge = new PileJudge()
  const orders = new Map<PileStrengths, Uint8Array>()
  const flushes = new Flushes()
  let met = 0
  let won = 0
  for (const { board, times } of boards) {
    const strengths = judge.on(board)
    let order = orders.get(strengths)
    if (!order) orders.set(strengths, (order = fromTheWeakest(strengths)))
    flushes.find(board)
    const dealt = board.slice(known.length)
    mine.layOut(dealt, flushes)
    theirs.layOut(dealt, flushes)
    const result = meet(mine, theirs, strengths, order, flushes)
    met += times * (result.met + twinsMet)
    won += times * result.won
  }
  return equityOf(won, met)
}

const fromTheWeakest = (strengths: PileStrengths): Uint8Array =>
  Uint8Array.from(strengths.keys()).sort((a, b) => strengths[a] - strengths[b])

/** How much of the ranges meets on one board, and how much the first one wins there, less what it loses. */
function meet(mine: PiledRange, theirs: PiledRange, strengths: PileStrengths, order: Uint8Array, flushes: Flushes) {
  const { combos: myCombos, weights: myWeights, parts: myParts, passedWith: myPassedWith } = mine
  const { combos: theirCombos, weights: theirWeights, parts: theirParts, passedWith: theirPassedWith } = theirs
  let myPassed = 0
  let theirPassed = 0
  let won = 0
  for (let pile = 0, flush = 0; pile < PILES || flush < flushes.size;) {
    const strength = Math.min(
      pile < PILES ? strengths[order[pile]] : Infinity,
      flush < flushes.size ? flushes.strengths[flush] : Infinity,
    )
    // Hands of the same strength don't beat each other: all of them look down before one lies below.
    let nextPile = pile
    for (; nextPile < PILES && strengths[order[nextPile]] === strength; nextPile++) {
      const at = order[nextPile]
      won += theirPassed * myWeights[at] - myPassed * theirWeights[at]
      for (let place = PLACES * at; place < PLACES * (at + 1); place++) {
        const card = CARDS[place]
        won += myPassedWith[card] * theirParts[place] - theirPassedWith[card] * myParts[place]
      }
    }
    let nextFlush = flush
    for (; nextFlush < flushes.size && flushes.strengths[nextFlush] === strength; nextFlush++) {
      const combo = flushes.combos[nextFlush]
      const first = FIRST_CARDS[combo]
      const second = SECOND_CARDS[combo]
      won += myCombos[combo] * (theirPassed - theirPassedWith[first] - theirPassedWith[second])
      won -= theirCombos[combo] * (myPassed - myPassedWith[first] - myPassedWith[second])
    }
    for (; pile < nextPile; pile++) {
      const at = order[pile]
      myPassed += myWeights[at]
      theirPassed += theirWeights[at]
      for (let place = PLACES * at; place < PLACES * (at + 1); place++) {
        myPassedWith[CARDS[place]] += myParts[place]
        theirPassedWith[CARDS[place]] += theirParts[place]
      }
    }
    for (; flush < nextFlush; flush++) {
      const combo = flushes.combos[flush]
      const first = FIRST_CARDS[combo]
      const second = SECOND_CARDS[combo]
      myPassedWith[first] += myCombos[combo]
      myPassedWith[second] += myCombos[combo]
      theirPassedWith[first] += theirCombos[combo]
      theirPassedWith[second] += theirCombos[combo]
      myPassed += myCombos[combo]
      theirPassed += theirCombos[combo]
    }
  }
  let met = myPassed * theirPassed
  for (let card = 0; card < 52; card++) met -= myPassedWith[card] * theirPassedWith[card]
  return { met, won }
}
