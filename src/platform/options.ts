/** What can be chosen, and how it reads on screen. */
export interface Option<T> {
  value: T
  label: string
}

/** For values that are their own labels. */
export const labelled = <T extends string | number>(values: readonly T[]): Option<T>[] =>
  values.map(value => ({ value, label: String(value) }))
