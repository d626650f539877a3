import type { RangeKey, StartingHandKey } from '../core/starting-hands'

/** The weights of a hand in the ranges to raise and to call with. Only together do they say how it is played. */
type Weights = readonly number[]

/** What was painted in one decision of an own collection. */
export interface PaintedHands {
  readonly collection: string
  /** Where the decision's ranges are stored. */
  readonly ranges: readonly RangeKey[]
  /** The hands that changed. Where the collection lacks a range, all of them. */
  readonly hands: Readonly<Partial<Record<StartingHandKey, readonly [from: Weights, to: Weights]>>>
  readonly timestamp: Date
}

/** What is left of it once `later` has been painted over it. */
export function withoutPainted(painted: PaintedHands, later: PaintedHands): PaintedHands {
  if (painted.collection !== later.collection || `${painted.ranges}` !== `${later.ranges}`) return painted
  const left = Object.entries(painted.hands).filter(([hand]) => !(hand in later.hands))
  return { ...painted, hands: Object.fromEntries(left) }
}
