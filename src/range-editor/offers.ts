import type { RangeFamilyName } from '../core/range-families'
import type { Chip } from '../platform/chip-row.component'
import { PRINTABLE_CHARTS, READING_CHARTS } from '../platform/website'
import { OPENING_SIZES } from '../ranges/range-choice'
import { FORMATS, PLAYER_COUNTS, type ViewedContext } from './viewed-context'

const chipsOf = <T extends string | number>(values: readonly T[]): Chip<T>[] =>
  values.map(value => ({ value, text: String(value) }))

/** Two families can be printed, for six players. A guest first sees the page that presents these charts. */
const PRINTABLE: Readonly<Record<RangeFamilyName, string>> = {
  'Cash - 100 bb Simple': 'cash_100',
  'MTT - 100 bb KVX': 'mtt_100',
}

function chartsToPrint({ players, selectedBuiltInRange }: ViewedContext, isGuest: boolean): string | undefined {
  const table = PRINTABLE[selectedBuiltInRange]
  if (!table || players !== 6) return undefined
  return isGuest ? `${READING_CHARTS}#print` : `${PRINTABLE_CHARTS}?table=${table}`
}

/** What the rows of the viewer offer beside what is shown. */
export const offersOf = (context: ViewedContext, isGuest: boolean) => ({
  formats: chipsOf(FORMATS),
  rangeTypes: chipsOf(context.rangeTypes),
  players: chipsOf(PLAYER_COUNTS),
  stacks: chipsOf(context.stacks),
  openingSizes: OPENING_SIZES.map(value => ({ value, text: value.replace('bb', ' bb') })),
  scenarios: context.scenarios.map(row => ({ value: row.name, text: row.chip })),
  heroSeats: chipsOf(context.heroSeats),
  villainSeats: chipsOf(context.villainSeats),
  chartsToPrint: chartsToPrint(context, isGuest),
})
