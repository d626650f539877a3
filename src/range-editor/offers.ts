import type { Chip } from './chip-row.component'
import { SCENARIOS } from './scenarios'
import { FORMATS, OPENING_SIZES, PLAYER_COUNTS, type ViewedContext } from './viewed-context'

const chipsOf = <T extends string | number>(values: readonly T[]): Chip<T>[] =>
  values.map(value => ({ value, text: String(value) }))

/** What the rows of the viewer offer beside what is shown. */
export const offersOf = (context: ViewedContext) => ({
  formats: chipsOf(FORMATS),
  rangeTypes: chipsOf(context.rangeTypes),
  players: chipsOf(PLAYER_COUNTS),
  stacks: chipsOf(context.stacks),
  openingSizes: OPENING_SIZES.map(value => ({ value, text: value.replace('bb', ' bb') })),
  scenarios: SCENARIOS.filter(row => row.leastStack <= context.stack).map(row => ({ value: row.name, text: row.chip })),
  heroSeats: chipsOf(context.heroSeats),
  villainSeats: chipsOf(context.villainSeats),
})
