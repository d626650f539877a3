import { type PerHand, type Range } from './hands'

/** As a part of the pot. Up to some three times as much to either side of equal values a hand mixes. */
const SOFTNESS = 0.006

/** How often an action is taken that wins so much more than the other one: sharp, but not pure where both are worth the same. */
export const preference = (gain: PerHand, pot: number): Range =>
  gain.map(value => 1 / (1 + Math.exp(-value / (SOFTNESS * pot))))
