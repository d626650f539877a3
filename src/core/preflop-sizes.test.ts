import { expect, test } from 'vitest'
import { fourBetOf, openRaiseOf, sizesOfFamily, threeBetOf } from './preflop-sizes'

test.each([
  ['Cash - 100 bb KVX', [2.5, 3, 7.5, 12.5, 12.5, 9, 19, 23, 100, 0]],
  ['Cash - 100 bb GTO 2bb', [2, 2.5, 7, 10, 10, 7.5, 18, 19, 100, 0]],
  ['Cash - 100 bb GTO 3bb', [3, 3.5, 9, 15, 15, 10.5, 23, 26, 100, 0]],
  ['MTT - 100 bb GTO', [2.3, 4, 8.05, 10.35, 10.35, 12, 20, 30, 100, 1]],
  ['MTT - 40 bb KVX', [2.3, 3.5, 6.9, 9.2, 9.2, 9, 40, 40, 40, 1]],
  ['MTT - 20 bb KVX', [2, 3, 20, 20, 20, 20, 20, 20, 20, 1]],
  ['MTT - 10 bb GTO', [10, 10, 10, 10, 10, 10, 10, 10, 10, 1]],
  ['MTT - 5 bb KVX', [5, 5, 5, 5, 5, 5, 5, 5, 5, 1]],
  ['My own ranges', [2.5, 3, 7.5, 12.5, 12.5, 9, 19, 23, 100, 0]],
  ['', [2.5, 3, 7.5, 12.5, 12.5, 9, 19, 23, 100, 0]],
])('%s: opens, 3-bets, 4-bets, the 5-bet and the ante', (family, expected) => {
  const sizes = sizesOfFamily(family)
  const found = [
    openRaiseOf(sizes, 'CO'),
    openRaiseOf(sizes, 'SB'),
    threeBetOf(sizes, 'BTN', 'CO'),
    threeBetOf(sizes, 'SB', 'CO'),
    threeBetOf(sizes, 'BB', 'BTN'),
    threeBetOf(sizes, 'BB', 'SB'),
    fourBetOf(sizes, 'CO', 'BTN', 'CO'),
    fourBetOf(sizes, 'SB', 'BB', 'SB'),
    sizes.maxBetSize,
    sizes.anteSize,
  ]
  expect(found.map(size => Number(size.toFixed(6)))).toEqual(expected)
})
