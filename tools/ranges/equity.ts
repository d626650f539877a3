import { convertCardFormat, getFirstCard, getSecondCard, type CardNumber } from '../../src/core/cards'
import { strengthOfSeven } from '../../src/core/seven-cards'
import { ALL_HANDS, comboIds } from '../../src/core/starting-hands'
import { COMBOS, HAND_COUNT, perHand, type PerHand, type Range } from './hands'

const RANKS = 13
const DECK = 52
/** Room for a combo's number below its strength, so that one sort orders both. */
const COMBO_SPACE = 2048
/** What a range holds less often than this is left out. */
const LEAST_FREQUENCY = 1e-9
/** Five of the 48 cards that two players leave. */
const BOARDS_OF_A_MATCHUP = 1_712_304

/** The 1326 combos, hand by hand. */
const combos = ALL_HANDS.flatMap((key, hand) =>
  comboIds(key).map(combo => ({
    hand,
    first: convertCardFormat(getFirstCard(combo)),
    second: convertCardFormat(getSecondCard(combo)),
  })),
)
const HAND = Int32Array.from(combos, combo => combo.hand)
const FIRST = Int32Array.from(combos, combo => combo.first)
const SECOND = Int32Array.from(combos, combo => combo.second)

/** The hands that a card can be part of, in rising order. */
const HANDS_WITH = Array.from({ length: DECK }, (_, card) =>
  Int32Array.from(
    new Set(combos.filter(({ first, second }) => first === card || second === card).map(({ hand }) => hand)),
  ),
)

/** How many boards arise when suits are swapped, from the ranks of each suit in falling order. */
function suitSwaps(suits: readonly number[]): number {
  let swaps = 24
  let alike = 1
  for (let suit = 1; suit < 4; suit++) {
    alike = suits[suit] === suits[suit - 1] ? alike + 1 : 1
    swaps /= alike
  }
  return swaps
}

/** Every board once, of those that differ only by a swap of suits one for all: `times` says for how many. */
function forEachBoard(visit: (board: readonly CardNumber[], times: number) => void): void {
  const board: CardNumber[] = []
  /** The ranks on the board as bits, for each suit. */
  const suits = [0, 0, 0, 0]
  const addCards = (below: CardNumber) => {
    if (board.length === 5) {
      if (suits.every((ranks, suit) => suit === 0 || ranks <= suits[suit - 1])) visit(board, suitSwaps(suits))
      return
    }
    for (let card = below - 1; card >= 0; card--) {
      const suit = Math.floor(card / RANKS)
      const rank = 1 << (card % RANKS)
      suits[suit] += rank
      board.push(card)
      addCards(card)
      board.pop()
      suits[suit] -= rank
    }
  }
  addCards(DECK)
}

/** Adds up who wins on one board after another. A combo that is beaten counts 2, one that ties 1. */
class Showdowns {
  /** Counts by hand and beaten hand. Only hands that come later in the grid beat earlier ones; the rest follows. */
  readonly won = new Int32Array(HAND_COUNT * HAND_COUNT)
  /** What a hand just above would win from each other hand, and the part of it that holds a certain card. */
  private readonly beaten = new Int32Array(HAND_COUNT)
  private readonly beatenWith = new Int32Array(DECK * HAND_COUNT)
  /** The live combos, weakest first. */
  private readonly order = new Float64Array(combos.length)
  private readonly ranked = new Int32Array(combos.length)
  private readonly strengths = new Int32Array(combos.length)

  play(board: readonly CardNumber[], times: number): void {
    const live = this.rank(board)
    this.beaten.fill(0)
    this.beatenWith.fill(0)
    for (let start = 0, end = 0; start < live; start = end) {
      while (end < live && this.strengths[end] === this.strengths[start]) end++
      this.count(start, end)
      this.win(start, end, times)
      this.count(start, end)
    }
  }

  /** Sorts the combos that the board leaves by strength, those of one hand together. Returns how many there are. */
  private rank(board: readonly CardNumber[]): number {
    const [a, b, c, d, e] = board
    let live = 0
    for (let combo = 0; combo < combos.length; combo++) {
      const [first, second] = [FIRST[combo], SECOND[combo]]
      if (board.includes(first) || board.includes(second)) continue
      this.order[live++] = strengthOfSeven(a, b, c, d, e, first, second) * COMBO_SPACE + combo
    }
    this.order.subarray(0, live).sort()
    for (let place = 0; place < live; place++) {
      this.strengths[place] = Math.floor(this.order[place] / COMBO_SPACE)
      this.ranked[place] = this.order[place] - this.strengths[place] * COMBO_SPACE
    }
    return live
  }

  private count(start: number, end: number): void {
    for (let place = start; place < end; place++) {
      const combo = this.ranked[place]
      const hand = HAND[combo]
      this.beaten[hand]++
      this.beatenWith[FIRST[combo] * HAND_COUNT + hand]++
      this.beatenWith[SECOND[combo] * HAND_COUNT + hand]++
    }
  }

  private win(start: number, end: number, times: number): void {
    const { won, beaten } = this
    for (let place = start; place < end;) {
      const hand = HAND[this.ranked[place]]
      let weight = 0
      for (; place < end && HAND[this.ranked[place]] === hand; place++) {
        weight += times
        this.exclude(FIRST[this.ranked[place]], hand, times)
        this.exclude(SECOND[this.ranked[place]], hand, times)
      }
      for (let other = 0; other < hand; other++) won[hand * HAND_COUNT + other] += weight * beaten[other]
    }
  }

  /** A combo wins nothing from those that would hold the same card. */
  private exclude(card: CardNumber, hand: number, times: number): void {
    const { won, beatenWith } = this
    const others = HANDS_WITH[card]
    for (let place = 0; others[place] < hand; place++) {
      won[hand * HAND_COUNT + others[place]] -= times * beatenWith[card * HAND_COUNT + others[place]]
    }
  }
}

/** What hands meet in one another: entries by other hand * 169 + hand. */
interface Matchups {
  /** How many combos of the other hand can be out against a combo of the hand. */
  combos: Float64Array
  /** The same, times the hand's equity against them. */
  won: Float64Array
}

function playAll(): Matchups {
  const showdowns = new Showdowns()
  forEachBoard((board, times) => showdowns.play(board, times))
  const pairs = new Int32Array(HAND_COUNT * HAND_COUNT)
  for (const mine of combos) {
    for (const { hand, first, second } of combos) {
      const shared = [first, second].some(card => card === mine.first || card === mine.second)
      if (!shared) pairs[hand * HAND_COUNT + mine.hand]++
    }
  }
  const equity = (hand: number, other: number): number => {
    if (hand === other) return 0.5
    if (hand < other) return 1 - equity(other, hand)
    return showdowns.won[hand * HAND_COUNT + other] / (2 * BOARDS_OF_A_MATCHUP * pairs[other * HAND_COUNT + hand])
  }
  const out = Float64Array.from(pairs, (count, matchup) => count / COMBOS[matchup % HAND_COUNT])
  return {
    combos: out,
    won: out.map((count, matchup) => count * equity(matchup % HAND_COUNT, Math.floor(matchup / HAND_COUNT))),
  }
}

let matchups: Matchups | undefined
const allMatchups = (): Matchups => (matchups ??= playAll())

/** The mean over all combos of both hands that can be out together. */
export function equityBetween(hand: number, other: number): number {
  const { won, combos } = allMatchups()
  const matchup = other * HAND_COUNT + hand
  return won[matchup] / combos[matchup]
}

/** A range as each hand meets it. */
export interface Opposition {
  range: Range
  /** How many of the range's combos can be out. */
  combos: PerHand
  /** The same, times the hand's all-in equity against them. */
  won: PerHand
}

export function against(range: Range): Opposition {
  const all = allMatchups()
  const combos = new Float64Array(HAND_COUNT)
  const won = new Float64Array(HAND_COUNT)
  for (let other = 0; other < HAND_COUNT; other++) {
    const frequency = range[other]
    if (frequency < LEAST_FREQUENCY) continue
    for (let hand = 0, matchup = other * HAND_COUNT; hand < HAND_COUNT; hand++, matchup++) {
      combos[hand] += frequency * all.combos[matchup]
      won[hand] += frequency * all.won[matchup]
    }
  }
  return { range, combos, won }
}

export const equityOf = ({ combos, won }: Opposition): PerHand =>
  perHand(hand => (combos[hand] > 0 ? won[hand] / combos[hand] : 0))
