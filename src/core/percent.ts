/**
 * How much a part is of a whole, in percent, halves upward; 0 of nothing. Every figure comes from here, so that one and
 * the same share reads the same on every screen. To the machine 0.575 is 57.49999999999999 %, and still it reads 58.
 */
export function inPercent(part: number, whole = 1, decimals = 0): number {
  const steps = 10 ** decimals
  return whole === 0 ? 0 : Math.round((100 * steps * part) / whole + 1e-9) / steps
}
