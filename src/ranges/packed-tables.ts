import {
  ALL_HANDS,
  type HandWeights,
  type RangeKey,
  type RangeTable,
  type StartingHandKey,
} from '../core/starting-hands'

/** The first line of the file. Runs of hands with equal weight follow it, range after range in grid order. */
interface Contents {
  ranges: readonly RangeKey[]
  /** A run names its weight by the place in this list. Hands of the weight null are not listed by their range. */
  weights: readonly (number | null)[]
  /** Where the runs of each table begin. */
  starts: Readonly<Record<string, number>>
}

/**
 * The range tables as `tools/ranges/pack.mjs` packs them. A range is unpacked when it is first read: of the 270 in a table
 * a screen needs a few, and all of them would take a slow phone a tenth of a second.
 */
export class PackedTables {
  private readonly contents: Contents
  private readonly runs: Uint8Array
  private readonly opened = new Map<string, RangeTable>()

  constructor(file: Uint8Array) {
    const line = file.indexOf('\n'.charCodeAt(0))
    this.contents = JSON.parse(new TextDecoder().decode(file.subarray(0, line)))
    this.runs = file.subarray(line + 1)
  }

  table(name: string): RangeTable {
    let table = this.opened.get(name)
    if (!table) this.opened.set(name, (table = this.open(name)))
    return table
  }

  private open(name: string): RangeTable {
    const { ranges, starts } = this.contents
    let at = starts[name]
    if (at === undefined) throw new Error(`No range table is called ${name}`)
    const table = {}
    for (const key of ranges) {
      const start = at
      at = this.readRange(start)
      const shown = { configurable: true, enumerable: true }
      const get = () => {
        const value = this.unpack(start)
        Object.defineProperty(table, key, { ...shown, value })
        return value
      }
      Object.defineProperty(table, key, { ...shown, get })
    }
    return table as RangeTable
  }

  private unpack(start: number): HandWeights {
    const range: Partial<Record<StartingHandKey, number>> = {}
    this.readRange(start, (hands, weight) => {
      for (const hand of hands) range[hand] = weight
    })
    return range
  }

  /** Tells the runs of the range that starts there, and answers where the next one does. */
  private readRange(start: number, tell?: (hands: readonly StartingHandKey[], weight: number) => void): number {
    let at = start
    let hand = 0
    while (hand < ALL_HANDS.length) {
      let place = this.runs[at++]
      if (place >= 128) place = (place & 127) | (this.runs[at++] << 7)
      const weight = this.contents.weights[place]
      const end = hand + this.runs[at++]
      if (tell && weight !== null) tell(ALL_HANDS.slice(hand, end), weight)
      hand = end
    }
    return at
  }
}
