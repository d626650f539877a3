/** A row has 64 numbers: those that differ in their last six bits only. */
const ROW_BITS = 6
const ROW_PART = 0b11_1111

/** How far before the end a row looks for gaps. To look farther saves little room and takes long. */
const REACH = 128

/**
 * Numbers that lie far apart, close together: each has a place of its own in a short table.
 *
 * A row of numbers has few that count and wide gaps between them. So the rows are laid over each other, each shifted
 * until its numbers fall into gaps of the others, and the shift of its row is all that it takes to find a number again.
 */
export interface OverlaidRows {
  /** How many places the table needs. Every fifth stays empty. */
  size: number
  shifts: Uint16Array
}

export function overlayRows(numbers: Int32Array): OverlaidRows {
  const sorted = numbers.slice().sort()
  const shifts = new Uint16Array((sorted[sorted.length - 1] >> ROW_BITS) + 1)
  const isTaken = new Uint8Array(2 ** 16)
  let size = 0
  for (let start = 0, end = 0; start < sorted.length; start = end) {
    const row = sorted[start] >> ROW_BITS
    while (sorted[end] >> ROW_BITS === row) end++
    const places = sorted.subarray(start, end).map(number => number & ROW_PART)
    let shift = Math.max(0, size - REACH)
    while (overlaps(places, shift, isTaken)) shift++
    for (const place of places) isTaken[shift + place] = 1
    shifts[row] = shift
    size = Math.max(size, shift + places[places.length - 1] + 1)
  }
  return { shifts, size }
}

function overlaps(places: Int32Array, shift: number, isTaken: Uint8Array): boolean {
  for (const place of places) if (isTaken[shift + place]) return true
  return false
}

/** The place of one of the numbers. Any other leads to the place of another one, or to none. */
export const placeOf = (number: number, shifts: Uint16Array): number => shifts[number >> ROW_BITS] + (number & ROW_PART)
