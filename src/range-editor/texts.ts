import type { RangeType } from './viewed-context'

export const RANGE_TYPE_TEXTS: Readonly<Record<RangeType, string>> = {
  KVX: 'Each hand has one clear action, simplified from the mixed strategy.',
  Simple: 'Simplified ranges without bluffs. Easier than GTO, but less refined than KVX.',
  Pro: 'Advanced ranges with 50/50 mixed actions where it adds value, otherwise pure. Harder to learn than KVX.',
  GTO: 'The full strategy with mixed frequencies. Most precise, but hardest to memorize.',
}

export const FORMAT_INFO = [
  'The cash game ranges are based on rake at 50 NL and 2.5 bb open size UTG - BTN.',
  'They are no copy of a full solution: at the edge of a range, a solver may prefer the next kicker.',
  '',
  'The MTT (Multi-Table Tournament) ranges are based on ChipEV and 0.125 bb ante.',
].join('<br>')

export const RANGE_TYPE_INFO = [
  'Choose how simplified or exact you want the ranges to be.',
  'KVX (Tavrun Optimized) is the recommended option for most players. It simplifies the mixed strategy into clearer decisions that are easier to learn and use in real games.',
  'GTO shows the full strategy, including mixed frequencies.',
].join('<br><br>')
