/**
 * How much a part is of a whole, in percent; 0 of nothing. Every figure comes from here, so that one and the same share
 * reads the same on every screen: to divide 23 by 40 first would leave 57.49999999999999 % of 57.5.
 */
export function inPercent(part: number, whole = 1, decimals = 0): number {
  const steps = 10 ** decimals
  return whole === 0 ? 0 : Math.round((100 * steps * part) / whole) / steps
}
