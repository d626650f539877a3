/*
 * Adds a session's decisions to the stored counts of mistakes and of hand types. `addDecisions`
 * first brings what is stored into the full form, whether it is null, has gaps or is of the older
 * kind, and then counts in that copy, so its argument stays unchanged. The functions that fill the
 * gaps also make the zero counts for a name that comes up for the first time.
 */
import type { PostflopStreet } from '../strategy/action-sequence'
import type { PostflopSessionDecision, StreetCounts } from './simulator-session'

interface MistakeCount {
  count: number
  byStreet: Record<PostflopStreet, number>
}

interface HandTypeCount {
  total: number
  correct: number
  byStreet: Record<PostflopStreet, StreetCounts>
}

/** How a player does after the flop, by kind of mistake and by kind of hand. */
export interface PostflopAggregates {
  mistakeTypes: Record<string, MistakeCount>
  handTypes: Record<string, HandTypeCount>
}

/** Any number may be missing. What is older counts a kind of mistake with a plain number. */
export interface StoredAggregates {
  mistakeTypes?: Record<string, number | { count?: number; byStreet?: Partial<MistakeCount['byStreet']> }>
  handTypes?: Record<
    string,
    { total?: number; correct?: number; byStreet?: Partial<Record<PostflopStreet, Partial<StreetCounts>>> }
  >
}

/**
 * A plain 7 becomes a count of 7 with 0 for each street, so `count` can be higher than the sum of
 * its streets.
 */
const mistakeCount = (stored: NonNullable<StoredAggregates['mistakeTypes']>[string] = 0): MistakeCount => {
  const { count = 0, byStreet } = typeof stored === 'number' ? { count: stored } : stored
  return { count, byStreet: { flop: 0, turn: 0, river: 0, ...byStreet } }
}

/**
 * What is stored comes last and wins over the zeros; spreading undefined adds nothing.
 */
const streetCounts = (stored?: Partial<StreetCounts>): StreetCounts => ({ decisions: 0, correct: 0, ...stored })

const handTypeCount = ({
  total = 0,
  correct = 0,
  byStreet,
}: NonNullable<StoredAggregates['handTypes']>[string] = {}): HandTypeCount => ({
  total,
  correct,
  byStreet: {
    flop: streetCounts(byStreet?.flop),
    turn: streetCounts(byStreet?.turn),
    river: streetCounts(byStreet?.river),
  },
})

const each = <Stored, Count>(stored: Record<string, Stored> = {}, whole: (stored: Stored) => Count) =>
  Object.fromEntries(Object.entries(stored).map(([name, count]) => [name, whole(count)]))

export function addDecisions(
  stored: StoredAggregates | null,
  decisions: readonly PostflopSessionDecision[],
): PostflopAggregates {
  const mistakeTypes = each(stored?.mistakeTypes, mistakeCount)
  const handTypes = each(stored?.handTypes, handTypeCount)
  for (const { street, correct, mistakeType, handType } of decisions) {
    // A decision without a kind of mistake still counts for its hand type below.
    if (mistakeType) {
      // `mistakes` is the very object in the map, so counting it up changes the result.
      const mistakes = (mistakeTypes[mistakeType] ??= mistakeCount())
      mistakes.count++
      mistakes.byStreet[street]++
    }
    // A wrong decision on the turn adds 1 to `total` and to the turn's `decisions`, and leaves
    // both `correct` counts as they are.
    const hands = (handTypes[handType] ??= handTypeCount())
    hands.total++
    hands.byStreet[street].decisions++
    if (correct) {
      hands.correct++
      hands.byStreet[street].correct++
    }
  }
  return { mistakeTypes, handTypes }
}
