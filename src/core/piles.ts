import { count } from './card-set'
import type { CardNumber } from './cards'
import { COMBOS, RANK_PAIRS, rankPairOf, type ComboWeights } from './combos'
import { flushStrength } from './hand-strength'
import { lookUpRanks, RANK_KEYS, SUITED_RANKS } from './seven-cards'

/*
 * On a board, the hands of a range lie in piles of equal strength: one for each two ranks, and one for each flush. A pile
 * has a place for each card in it, which tells how much of the pile holds that card: eight for two ranks, two for a flush.
 */
const MOST_PILES = RANK_PAIRS + COMBOS.length

/** The first place of a pile. Its last one lies before the next pile's first. */
export const placesOf = (pile: number): number =>
  pile < RANK_PAIRS ? 8 * pile : 8 * RANK_PAIRS + 2 * (pile - RANK_PAIRS)

/** What the two cards of a pile of ranks add to the sum of a hand's `RANK_KEYS`. */
const PAIR_KEYS = new Int32Array(RANK_PAIRS)
for (const cards of COMBOS) PAIR_KEYS[rankPairOf(cards)] = RANK_KEYS[cards[0]] + RANK_KEYS[cards[1]]

const FIRST = Uint8Array.from(COMBOS, ([card]) => card)
const SECOND = Uint8Array.from(COMBOS, ([, card]) => card)
const RANKS = Uint8Array.from(COMBOS, rankPairOf)
const FIRST_PLACE = Uint16Array.from(COMBOS, ([card], combo) => placesOf(RANKS[combo]) + Math.floor(card / 13))
const SECOND_PLACE = Uint16Array.from(COMBOS, ([, card], combo) => placesOf(RANKS[combo]) + 4 + Math.floor(card / 13))

const COMBOS_WITH = Array.from({ length: 52 }, (): number[] => [])
COMBOS.forEach((cards, combo) => cards.forEach(card => COMBOS_WITH[card].push(combo)))

/** For each suit the combos with at least none, one and two cards of it, the weaker flushes first. */
const SUITED_COMBOS = SUITED_RANKS.map(ranks => {
  const suited = (combo: number) => ranks[FIRST[combo]] | ranks[SECOND[combo]]
  const combos = Uint16Array.from(COMBOS.keys()).sort((a, b) => suited(a) - suited(b))
  return [0, 1, 2].map(least => combos.filter(combo => count(suited(combo)) >= least))
})

/** The weights of a range in the piles of a board. */
export class PiledRange {
  readonly weights = new Float64Array(MOST_PILES)
  /** What lies in the places of the piles. */
  readonly parts = new Float64Array(placesOf(MOST_PILES))
  private readonly allWeights: Float64Array
  private readonly allParts: Float64Array

  constructor(private readonly combos: ComboWeights) {
    combos.forEach((weight, combo) => this.add(combo, weight))
    this.allWeights = this.weights.slice(0, RANK_PAIRS)
    this.allParts = this.parts.slice(0, placesOf(RANK_PAIRS))
  }

  /** Every hand lies with its ranks again. */
  gather(): void {
    this.weights.set(this.allWeights)
    this.parts.set(this.allParts)
  }

  takeOut(combo: number): void {
    this.add(combo, -this.combos[combo])
  }

  /** Takes a flush out of its ranks and gives it a pile of its own. */
  setApart(combo: number, pile: number): void {
    this.takeOut(combo)
    const place = placesOf(pile)
    this.weights[pile] = this.parts[place] = this.parts[place + 1] = this.combos[combo]
  }

  private add(combo: number, weight: number): void {
    this.weights[RANKS[combo]] += weight
    this.parts[FIRST_PLACE[combo]] += weight
    this.parts[SECOND_PLACE[combo]] += weight
  }
}

/** Lays ranges out in piles, on one full board after another. */
export class Piles {
  size = 0
  readonly strengths = new Int32Array(MOST_PILES)
  /** The card of each place. */
  readonly cards = new Uint8Array(placesOf(MOST_PILES))
  /** The piles of two ranks from the weakest up, by the board's rank keys: its suits don't matter to them. */
  private readonly rankOrders = new Map<number, Uint8Array>()
  private keys = 0

  /** Every board begins with the known cards. The ranges must hold none of them. */
  constructor(
    private readonly known: readonly CardNumber[],
    private readonly ranges: readonly PiledRange[],
  ) {
    FIRST_PLACE.forEach((place, combo) => (this.cards[place] = FIRST[combo]))
    SECOND_PLACE.forEach((place, combo) => (this.cards[place] = SECOND[combo]))
  }

  layOut(board: readonly CardNumber[]): void {
    for (const range of this.ranges) range.gather()
    const isOut = new Uint8Array(52)
    for (const card of this.known) isOut[card] = 1
    for (const card of board.slice(this.known.length)) {
      for (const combo of COMBOS_WITH[card]) {
        if (isOut[FIRST[combo]] | isOut[SECOND[combo]]) continue
        for (const range of this.ranges) range.takeOut(combo)
      }
      isOut[card] = 1
    }
    const keys = (this.keys = board.reduce((sum, card) => sum + RANK_KEYS[card], 0))
    for (let pile = 0; pile < RANK_PAIRS; pile++) this.strengths[pile] = lookUpRanks(keys + PAIR_KEYS[pile])
    this.size = RANK_PAIRS
    this.setFlushesApart(board, isOut)
  }

  private setFlushesApart(board: readonly CardNumber[], isOut: Uint8Array): void {
    SUITED_RANKS.forEach((ranks, suit) => {
      const boardRanks = board.reduce((sum, card) => sum | ranks[card], 0)
      for (const combo of SUITED_COMBOS[suit][5 - count(boardRanks)] ?? []) {
        const first = FIRST[combo]
        const second = SECOND[combo]
        if (isOut[first] | isOut[second]) continue
        const pile = this.size++
        this.strengths[pile] = flushStrength(boardRanks | ranks[first] | ranks[second])
        this.cards[placesOf(pile)] = first
        this.cards[placesOf(pile) + 1] = second
        for (const range of this.ranges) range.setApart(combo, pile)
      }
    })
  }

  /** The piles from the weakest up. */
  sorted(): Uint16Array {
    const { strengths, size } = this
    let ranks = this.rankOrders.get(this.keys)
    if (!ranks) {
      ranks = Uint8Array.from({ length: RANK_PAIRS }, (_, pile) => pile).sort((a, b) => strengths[a] - strengths[b])
      this.rankOrders.set(this.keys, ranks)
    }
    const order = new Uint16Array(size)
    order.set(ranks)
    for (let pile = RANK_PAIRS; pile < size; pile++) {
      let place = pile
      for (; strengths[order[place - 1]] > strengths[pile]; place--) order[place] = order[place - 1]
      order[place] = pile
    }
    return order
  }
}
