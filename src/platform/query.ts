/** What a document holds: texts, numbers, truth values, dates, lists and maps. Fields without a value are left out. */
export type Fields = Readonly<Record<string, unknown>>

export interface Doc<T = Fields> {
  readonly id: string
  readonly data: T
}

export type Condition =
  | readonly [field: string, is: '==' | '>=' | '<=', value: unknown]
  | readonly [field: string, is: 'in', values: readonly unknown[]]

export interface Query {
  /** One name, or a path such as `userRanges/Ann/Mine`; see `collectionOf`. */
  readonly collection: string
  readonly where?: readonly Condition[]
  readonly orderBy?: { readonly field: string; readonly descending?: boolean }
  readonly limit?: number
  /** What the answer holds of each document: these fields, as far as it has them. All of them by default. */
  readonly fields?: readonly string[]
}
