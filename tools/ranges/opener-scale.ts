import type { SeatName } from '../../src/core/seats'

/** What each seat usually opens, in percent of all hands. */
const USUAL_OPEN: Partial<Record<SeatName, number>> = {
  EP1: 11,
  EP2: 12.6,
  EP3: 14.8,
  LJ: 17.6,
  HJ: 21.6,
  CO: 28.2,
  BTN: 43.5,
  SB: 42,
}

/** Ranges change evenly along the logarithm of the opener's width. */
const placeOf = (opener: SeatName): number => Math.log(USUAL_OPEN[opener]!)

/** Something known of one opener. */
export type Anchor<T> = [opener: SeatName, known: T]

export interface Neighbours<T> {
  before: T
  after: T
  /** The part of `after` in a mix of both. */
  share: number
}

/** The anchors on either side of an opener, tightest first; beyond the ends the last one alone. */
export function neighbours<T>(anchors: readonly Anchor<T>[], opener: SeatName): Neighbours<T> {
  const place = placeOf(opener)
  const next = anchors.findIndex(([seat]) => placeOf(seat) >= place)
  const [, after] = anchors.at(next)!
  if (next <= 0) return { before: after, after, share: 1 }
  const [start, end] = [placeOf(anchors[next - 1][0]), placeOf(anchors[next][0])]
  return { before: anchors[next - 1][1], after, share: (place - start) / (end - start) }
}

export const mix = (before: number, after: number, share: number): number => (1 - share) * before + share * after
