import type { CardNumber } from './cards'
import { shuffled } from './chance'
import { gridOfHand, type ClassEquities, type Grid } from './class-equities'
import { COMBOS, gridPlaceOf, withoutCards, type ComboWeights, type HoleCards } from './combos'
import { preflopEquity } from './preflop-showdown'
import { equityOfRanges } from './range-showdown'
import { deckWithout, runoutsForRanges, type Runout } from './runouts'
import { equityAgainstHand, equityAgainstRange } from './showdowns'
import { ALL_HANDS, type HandWeights } from './starting-hands'

/** What a side holds: two known cards, or a range. */
export type Holding = { cards: HoleCards } | { range: HandWeights }

export interface EquityQuestion {
  /** The known cards: none, a flop and more, or a turn or river card alone. */
  board: readonly CardNumber[]
  hero: Holding
  villain: Holding
}

/** Hands that are played less often are noise of a solution, and don't count. */
const LEAST_WEIGHT = 0.03

/** A turn or river card without a flop leaves too many boards to count. So many random ones tell the equity to 0.3 %. */
const RANDOM_BOARDS = 4_000

const isHand = (side: Holding): side is { cards: HoleCards } => 'cards' in side

function gridOf(side: Holding): Grid {
  if (isHand(side)) return gridOfHand(side.cards)
  return ALL_HANDS.map(hand => side.range[hand] ?? 0).map(weight => (weight > LEAST_WEIGHT ? weight : 0))
}

/** The combos of a side that the other one leaves. */
function combosOf(side: Holding, other: Holding): ComboWeights {
  const grid = gridOf(side)
  const known = isHand(side) ? side.cards : []
  const combos = Float64Array.from(COMBOS, cards =>
    known.every(card => cards.includes(card)) ? grid[gridPlaceOf(cards)] : 0,
  )
  return isHand(other) ? withoutCards(combos, other.cards) : combos
}

const randomBoards = (known: readonly CardNumber[], deck: readonly CardNumber[]): Runout[] =>
  Array.from({ length: RANDOM_BOARDS }, () => ({
    board: [...known, ...shuffled(deck).slice(known.length - 5)],
    times: 1,
  }))

/**
 * The hero's equity, 0 to 1. Not a number if the cards and ranges leave no two hands that could meet. The equities of all
 * classes are asked for only where they are needed.
 */
export async function heroEquity(
  { board, hero, villain }: EquityQuestion,
  classEquities: () => Promise<ClassEquities>,
): Promise<number> {
  if (isHand(hero) && isHand(villain)) {
    return board.length > 0
      ? equityAgainstHand(board, hero.cards, villain.cards)
      : preflopEquity(hero.cards, villain.cards)
  }
  if (board.length === 0) return (await classEquities()).equity(gridOf(hero), gridOf(villain))
  if (board.length >= 3 && isHand(hero)) return equityAgainstRange(board, hero.cards, combosOf(villain, hero))
  if (board.length >= 3 && isHand(villain)) return 1 - equityAgainstRange(board, villain.cards, combosOf(hero, villain))
  const deck = deckWithout(board, ...[hero, villain].filter(isHand).map(({ cards }) => cards))
  const boards = board.length < 3 ? randomBoards(board, deck) : runoutsForRanges(board)
  return equityOfRanges(board, boards, combosOf(hero, villain), combosOf(villain, hero))
}
