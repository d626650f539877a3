import type { CardNumber } from './cards'

/** Two cards. */
export type HoleCards = readonly CardNumber[]

const SUITS = [0, 1, 2, 3]

/** All 1,326, those of the same two ranks together: the deuces first, the aces last. */
export const COMBOS: readonly HoleCards[] = Array.from({ length: 13 }, (_, high) =>
  Array.from({ length: high + 1 }, (_, low) =>
    SUITS.flatMap(suit =>
      (low === high ? SUITS.slice(suit + 1) : SUITS).map(other => [13 * suit + high, 13 * other + low]),
    ),
  ).flat(),
).flat()

/** The first card of each combo, and its second. */
export const FIRST_CARDS = Uint8Array.from(COMBOS, ([card]) => card)
export const SECOND_CARDS = Uint8Array.from(COMBOS, ([, card]) => card)

/** The numbers of the combos that hold a card. */
export const COMBOS_WITH = Array.from({ length: 52 }, (_, card) =>
  Uint16Array.from(COMBOS.keys()).filter(combo => COMBOS[combo].includes(card)),
)

const NUMBERS = new Uint16Array(52 * 52)
COMBOS.forEach(([one, other], combo) => (NUMBERS[52 * one + other] = NUMBERS[52 * other + one] = combo))

/** The place of two cards, in any order, in `COMBOS`. */
export const comboNumber = ([first, second]: HoleCards): number => NUMBERS[52 * first + second]

/** Hands of the same two ranks are equally strong on a board unless they make a flush. There are 91 such pairs. */
export const RANK_PAIRS = 91

/** The number of a hand's two ranks, in the order of `COMBOS`. */
export function rankPairOf([first, second]: HoleCards): number {
  const high = Math.max(first % 13, second % 13)
  return (high * (high + 1)) / 2 + Math.min(first % 13, second % 13)
}

/** The place of a hand in the 13 by 13 grid, row by row: suited above the diagonal, offsuit below. */
export function gridPlaceOf([first, second]: HoleCards): number {
  const near = 12 - Math.max(first % 13, second % 13)
  const far = 12 - Math.min(first % 13, second % 13)
  const isSuited = Math.floor(first / 13) === Math.floor(second / 13)
  return isSuited ? 13 * near + far : 13 * far + near
}

/** How often (0 to 1) a player holds each combo, in the order of `COMBOS`. */
export type ComboWeights = Float64Array

export const withoutCards = (range: ComboWeights, cards: readonly CardNumber[]): ComboWeights =>
  range.map((weight, combo) => (COMBOS[combo].some(card => cards.includes(card)) ? 0 : weight))
