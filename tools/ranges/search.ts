import type { Range } from './hands'

/** Of ranges that grow with a shift, the one that has the wanted size. */
export function ofSize(wanted: number, sizeOf: (range: Range) => number, rangeAt: (shift: number) => Range): Range {
  let low = -12
  let high = 12
  for (let halving = 0; halving < 40; halving++) {
    const middle = (low + high) / 2
    if (sizeOf(rangeAt(middle)) < wanted) low = middle
    else high = middle
  }
  return rangeAt((low + high) / 2)
}
