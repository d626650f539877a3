import { convertCardFormat, getFirstCard, getSecondCard, parseCard, type CardId } from './cards'
import { gridOfHand, type ClassEquities } from './class-equities'
import { COMBOS, comboNumber, type ComboWeights } from './combos'
import { inPercent } from './percent'
import { preflopEquity } from './preflop-showdown'
import { equityAgainstHand, equityAgainstRange } from './showdowns'
import { ALL_HANDS, type RangeEntry } from './starting-hands'

/** The equities here are in percent, with tenths. Only tests ask for them: the screens ask a worker, for exact ones. */
const withTenths = (equity: number): number => inPercent(equity, 1, 1)

/** Of two hands, on a flop, turn or river. Cards are written as "Ah". */
export function evaluateHandvsHandEquity(
  board: readonly string[],
  hero: readonly string[],
  villain: readonly string[],
): number {
  return withTenths(equityAgainstHand(board.map(parseCard), hero.map(parseCard), villain.map(parseCard)))
}

/** Of two hands before the flop. Cards are written as "Ah". */
export function evaluateHandvsHandEquityPreflop(hero: readonly string[], villain: readonly string[]): number {
  return withTenths(preflopEquity(hero.map(parseCard), villain.map(parseCard)))
}

/** Against a range with all its combos. Not a number for an empty one. */
export function evaluateHandvsRangeEquityPreflop(
  range: readonly RangeEntry[],
  hero: readonly CardId[],
  equities: ClassEquities,
): number {
  const weights = new Map(range.map(({ handType, weight }) => [handType, weight]))
  const villain = ALL_HANDS.map(hand => weights.get(hand) ?? 0)
  return withTenths(equities.equity(gridOfHand(hero.map(convertCardFormat)), villain))
}

/** How often each combo is in a range, whatever is known of the cards. */
export function combosIn(range: readonly RangeEntry[]): ComboWeights {
  const combos = new Float64Array(COMBOS.length)
  for (const { cards, weight } of range) {
    for (const combo of cards) {
      combos[comboNumber([getFirstCard(combo), getSecondCard(combo)].map(convertCardFormat))] = weight
    }
  }
  return combos
}

/** Against the combos of a range, from the flop on. */
export const evaluateHandvsRangeEquity = (
  board: readonly CardId[],
  range: readonly RangeEntry[],
  hero: readonly CardId[],
): number => withTenths(equityAgainstRange(board.map(convertCardFormat), hero.map(convertCardFormat), combosIn(range)))
