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

/** The range tables as `tools/ranges/pack.mjs` packs them. A table is expanded when it is first asked for. */
export class PackedTables {
  private readonly contents: Contents
  private readonly runs: Uint8Array
  private readonly expanded = new Map<string, RangeTable>()

  constructor(file: Uint8Array) {
    const line = file.indexOf('\n'.charCodeAt(0))
    this.contents = JSON.parse(new TextDecoder().decode(file.subarray(0, line)))
    this.runs = file.subarray(line + 1)
  }

  table(name: string): RangeTable {
    let table = this.expanded.get(name)
    if (!table) this.expanded.set(name, (table = this.expand(name)))
    return table
  }

  private expand(name: string): RangeTable {
    const { ranges, weights, starts } = this.contents
    let at = starts[name]
    if (at === undefined) throw new Error(`No range table is called ${name}`)

    const nextRange = (): HandWeights => {
      const range: Partial<Record<StartingHandKey, number>> = {}
      let hand = 0
      while (hand < ALL_HANDS.length) {
        let place = this.runs[at++]
        if (place >= 128) place = (place & 127) | (this.runs[at++] << 7)
        const weight = weights[place]
        const run = ALL_HANDS.slice(hand, (hand += this.runs[at++]))
        if (weight !== null) for (const key of run) range[key] = weight
      }
      return range
    }
    return Object.fromEntries(ranges.map(key => [key, nextRange()]))
  }
}
