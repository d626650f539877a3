/*
 * Checks rounding to the given decimals, with halves going up, and a whole of 0.
 */
import { expect, test } from 'vitest'
import { inPercent } from './percent'

test.each([
  [23, 40, 0, 58],
  [0.575, 1, 0, 58],
  [1, 3, 1, 33.3],
  [0, 0, 0, 0],
])('%d of %d in percent with %d decimals', (part, whole, decimals, percent) => {
  expect(inPercent(part, whole, decimals)).toBe(percent)
})
