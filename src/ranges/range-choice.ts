import {
  RANGE_TYPES,
  type GameType,
  type RangeFamilyName,
  type RangeType,
  type StackDepth,
} from '../core/range-families'

/** Only the cash games' mixed tables come in several sizes of the first raise. */
export const OPENING_SIZES = ['2.5bb', '2bb', '3bb'] as const
export type OpeningSize = (typeof OPENING_SIZES)[number]

export const RANGE_TYPE_TEXTS: Readonly<Record<RangeType, string>> = {
  KVX: 'Each hand has one clear action. Based on solver analysis, and simplified from the mixed strategy.',
  Simple: 'Older simplified ranges. Easier than GTO, but less refined than KVX.',
  Pro: 'Advanced ranges with 50/50 mixed actions where it adds value, otherwise pure. Harder to learn than KVX.',
  GTO: 'The full strategy with mixed frequencies. Most precise, but hardest to memorize.',
}

/** Whoever owns a solver finds out in a minute. */
export const NO_FULL_SOLUTION =
  'They are no copy of a full solution: at the edge of a range, a solver may prefer the next kicker.'

export const RANGE_TYPE_INFO = [
  'Choose how simplified or exact you want the ranges to be.',
  'KVX (Tavrun Optimized) is the recommended option for most players. It simplifies the mixed strategy into clearer decisions that are easier to learn and use in real games.',
  'GTO shows the full strategy, including mixed frequencies.',
].join('<br><br>')

export interface RangeChoice {
  format: GameType
  rangeType: RangeType
  stack: StackDepth
  openingSize: OpeningSize
}

export const rangeTypesOf = (format: GameType): readonly RangeType[] =>
  format === 'Cash' ? RANGE_TYPES : ['KVX', 'GTO']

export const hasOpeningSizes = ({ format, rangeType }: { format: GameType; rangeType: string }): boolean =>
  format === 'Cash' && rangeType === 'GTO'

/** The built-in family that a choice names. */
export function chosenFamily(choice: RangeChoice): RangeFamilyName {
  const family = `${choice.format} - ${choice.stack} bb ${choice.rangeType}`
  return hasOpeningSizes(choice) && choice.openingSize !== '2.5bb' ? `${family} ${choice.openingSize}` : family
}
