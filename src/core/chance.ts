/** A whole number from `min` to `max`, both included. */
export function getRandomIntInclusive(min: number, max: number): number {
  const lowest = Math.ceil(min)
  return lowest + Math.floor(Math.random() * (Math.floor(max) - lowest + 1))
}

/** One entry of a list, each as likely as the others; none of an empty list. */
export function pickOne<T>(list: readonly T[]): T | undefined {
  return list[Math.floor(Math.random() * list.length)]
}

/** An index of a list of weights, as likely as its weight is large. */
export function pickWeightedActionIndex(weights: readonly number[]): number {
  let rest = Math.random() * weights.reduce((sum, weight) => sum + weight, 0)
  const index = weights.findIndex(weight => (rest -= weight) <= 0)
  return index < 0 ? weights.length - 1 : index
}

export function shuffled<T>(list: readonly T[]): T[] {
  const result = [...list]
  for (let place = result.length - 1; place > 0; place--) {
    const other = Math.floor(Math.random() * (place + 1))
    ;[result[place], result[other]] = [result[other], result[place]]
  }
  return result
}
