const RANKS = 'AKQJT98765432'

type Rank = 'A' | 'K' | 'Q' | 'J' | 'T' | '9' | '8' | '7' | '6' | '5' | '4' | '3' | '2'

/** "AA", "AKs", "AKo": the higher rank first. Only the 169 texts of `ALL_HANDS` occur. */
export type StartingHandKey = `${Rank}${Rank}` | `${Rank}${Rank}${'s' | 'o'}`

/** The share (0 to 1) of a hand's combos that take an action. A missing hand weighs 0. */
export type HandWeights = Readonly<Partial<Record<StartingHandKey, number>>>

/** The name of one range in a table, such as "OpenCO" or "Call 3BetLJvsHJ". */
export type RangeKey = string

/** One family's whole preflop strategy. */
export type RangeTable = Readonly<Record<RangeKey, HandWeights>>

/** The 169 starting hands row by row of the 13 by 13 grid: suited above the diagonal, offsuit below. */
export const ALL_HANDS: readonly StartingHandKey[] = [...RANKS].flatMap((high, row) =>
  [...RANKS].map((low, column) => {
    if (row === column) return high + low
    return column > row ? `${high}${low}s` : `${low}${high}o`
  }),
) as StartingHandKey[]

export function combosOf(hand: StartingHandKey): 4 | 6 | 12 {
  if (hand.length === 2) return 6
  return hand.endsWith('s') ? 4 : 12
}
