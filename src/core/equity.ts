import { count } from './card-set'
import { convertCardFormat, getFirstCard, getSecondCard, parseCard, type CardId, type CardNumber } from './cards'
import { continuesOnFlop, type DrawFilter } from './draw-filter'
import { flushStrength, lookUpRanks, RANK_KEYS, strengthOfSeven, SUITED_RANKS } from './hand-strength'
import { keepCombos, noHandsInRange, type RangeEntry } from './starting-hands'

/** How many random boards are played where there is no flop yet. */
export const preflopHandvsHandLimit = 100_000
export const preflopHandvsRangeLimit = 1_000

type HoleCards = readonly CardNumber[]

const DECK: readonly CardNumber[] = Array.from({ length: 52 }, (_, card) => card)

const dealtTwice = (): Error => new Error('No equity: a card is unknown or dealt twice.')

/** The cards that are left. Fails when one is given twice, or is none. */
function deckWithout(...known: (readonly CardNumber[])[]): CardNumber[] {
  const cards = known.flat()
  const deck = DECK.filter(card => !cards.includes(card))
  if (deck.length + cards.length !== DECK.length) throw dealtTwice()
  return deck
}

/** A win counts 2 points and a split pot 1. The equity is in percent, rounded to a tenth. */
const equityOf = (points: number, boards: number): number => Math.round((points * 500) / boards) / 10

/** The hands that a hero may meet on a board, with the points that he has made against each. */
class Villains {
  private readonly first: Uint8Array
  private readonly second: Uint8Array
  private readonly rankKeys: Int32Array
  readonly points: Int32Array

  constructor(hands: readonly HoleCards[]) {
    this.first = Uint8Array.from(hands, ([card]) => card)
    this.second = Uint8Array.from(hands, ([, card]) => card)
    this.rankKeys = Int32Array.from(hands, ([first, second]) => RANK_KEYS[first] + RANK_KEYS[second])
    this.points = new Int32Array(hands.length)
  }

  /** Plays five board cards against every hand that holds none of them. */
  play([a, b, c, d, e]: readonly CardNumber[], hero: HoleCards): void {
    const { first, second, rankKeys, points } = this
    const onBoard = new Uint8Array(52)
    for (const card of [a, b, c, d, e]) onBoard[card] = 1
    const mine = strengthOfSeven(a, b, c, d, e, hero[0], hero[1])
    const boardKeys = RANK_KEYS[a] + RANK_KEYS[b] + RANK_KEYS[c] + RANK_KEYS[d] + RANK_KEYS[e]
    // A flush needs three board cards of its suit. Without them any suit will do: it can't reach five.
    const boardRanks = SUITED_RANKS.map(ranks => ranks[a] | ranks[b] | ranks[c] | ranks[d] | ranks[e])
    const suit = Math.max(
      0,
      boardRanks.findIndex(ranks => count(ranks) >= 3),
    )
    const boardSuited = boardRanks[suit]
    const suited = SUITED_RANKS[suit]
    for (let hand = 0; hand < points.length; hand++) {
      const x = first[hand]
      const y = second[hand]
      if (onBoard[x] | onBoard[y]) continue
      const theirs = flushStrength(boardSuited | suited[x] | suited[y]) || lookUpRanks(boardKeys + rankKeys[hand])
      points[hand] += (mine > theirs ? 1 : 0) + (mine >= theirs ? 1 : 0)
    }
  }
}

/** Every way to complete a board. */
function runouts(deck: readonly CardNumber[], board: readonly CardNumber[]): CardNumber[][] {
  if (board.length === 5) return [[...board]]
  return deck.flatMap((card, index) => runouts(deck.slice(index + 1), [...board, card]))
}

/** How many runouts two known hands leave on a flop, a turn and a river. */
const RUNOUTS: Readonly<Record<number, number>> = { 3: 990, 4: 44, 5: 1 }

/** The hero's equity against each hand, with every runout counted. */
function countOut(board: readonly CardNumber[], hero: HoleCards, hands: readonly HoleCards[]): number[] {
  const boards = RUNOUTS[board.length]
  if (!boards) throw new Error(`No equity: a board has three to five cards, not ${board.length}.`)
  const deck = deckWithout(board, hero)
  if (hands.some(([one, other]) => one === other || !deck.includes(one) || !deck.includes(other))) throw dealtTwice()
  const villains = new Villains(hands)
  for (const full of runouts(deck, board)) villains.play(full, hero)
  return Array.from(villains.points, points => equityOf(points, boards))
}

/** The hero's equity on so many random boards. */
function sample(hero: HoleCards, villain: HoleCards, boards: number): number {
  const deck = deckWithout(hero, villain)
  let points = 0
  for (let board = 0; board < boards; board++) {
    for (let place = 0; place < 5; place++) {
      const other = place + Math.floor(Math.random() * (deck.length - place))
      const card = deck[other]
      deck[other] = deck[place]
      deck[place] = card
    }
    const [a, b, c, d, e] = deck
    const mine = strengthOfSeven(a, b, c, d, e, hero[0], hero[1])
    const theirs = strengthOfSeven(a, b, c, d, e, villain[0], villain[1])
    points += (mine > theirs ? 1 : 0) + (mine >= theirs ? 1 : 0)
  }
  return equityOf(points, boards)
}

/** Of two hands, on a flop, turn or river. Cards are written as "Ah". */
export function evaluateHandvsHandEquity(
  board: readonly string[],
  hero: readonly string[],
  villain: readonly string[],
): number {
  return countOut(board.map(parseCard), hero.map(parseCard), [villain.map(parseCard)])[0]
}

/** Of two hands before the flop. Cards are written as "Ah". */
export function evaluateHandvsHandEquityPreflop(
  hero: readonly string[],
  villain: readonly string[],
  limit = preflopHandvsHandLimit,
): number {
  return sample(hero.map(parseCard), villain.map(parseCard), limit)
}

/** The mean over a range's combos, each by its weight. Not a number for an empty range. */
function meanEquity(range: readonly RangeEntry[], equities: (hands: HoleCards[]) => number[]): number {
  const combos = range
    .slice(0, noHandsInRange(range))
    .flatMap(({ cards, weight }) => cards.map(combo => ({ combo, weight })))
  const found = equities(combos.map(({ combo }) => [getFirstCard(combo), getSecondCard(combo)].map(convertCardFormat)))
  const sum = combos.reduce((total, { weight }, index) => total + weight * found[index], 0)
  const weights = combos.reduce((total, { weight }) => total + weight, 0)
  return Math.round((10 * sum) / weights) / 10
}

export function evaluateHandvsRangeEquityPreflop(
  range: readonly RangeEntry[],
  heroCards: readonly CardId[],
  limit = preflopHandvsRangeLimit,
): number {
  const hero = heroCards.map(convertCardFormat)
  return meanEquity(range, hands => hands.map(villain => sample(hero, villain, limit)))
}

const equityOnBoard = (board: readonly CardId[], range: readonly RangeEntry[], hero: readonly CardId[]): number =>
  meanEquity(range, hands => countOut(board.map(convertCardFormat), hero.map(convertCardFormat), hands))

export const evaluateHandvsRangeEquityTurn = equityOnBoard
export const evaluateHandvsRangeEquityRiver = equityOnBoard

/** Against the whole range. Then the combos with which a villain doesn't go on after the flop are taken out of it. */
export function evaluateHandvsRangeEquityFlop(
  flop: readonly CardId[],
  range: readonly RangeEntry[],
  hero: readonly CardId[],
  filter: DrawFilter | undefined,
): number {
  const equity = equityOnBoard(flop, range, hero)
  for (const entry of range) keepCombos(entry, combo => continuesOnFlop(flop, combo, filter))
  return equity
}
