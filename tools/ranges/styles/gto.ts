import { perHand } from '../hands'
import type { Style } from './style'

/** Slices that nobody can learn or see. */
const THIN = 0.03
/** Makes up for what binary fractions lack to a decimal one. */
const TINY = 1e-6

/** The mixed frequencies as they are, rounded down so that raise and call stay within the height. */
export function gto(decimals: number): Style {
  const unit = 10 ** decimals
  const roundDown = (weight: number) => Math.floor(weight * unit + TINY) / unit
  const weigh = (weight: number) => (weight < THIN ? 0 : roundDown(weight))
  return ({ mixed, height }) => {
    const raise = perHand(hand => weigh(mixed.raise[hand] * height[hand]))
    const call = perHand(hand =>
      Math.min(weigh(mixed.call[hand] * height[hand]), roundDown(height[hand] - raise[hand])),
    )
    return { raise, call }
  }
}
