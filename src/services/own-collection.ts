import {
  ALL_HANDS,
  type HandWeights,
  type RangeKey,
  type RangeTable,
  type StartingHandKey,
} from '../core/starting-hands'
import type { Doc } from '../platform/documents'
import { rangeTable } from '../ranges/range-tables'
import type { PaintedHands } from './painted-hands'

/** One range of a collection. Its id is the scenario. */
export interface UserRangeDoc {
  readonly userName: string
  readonly rangeName: string
  /** Hands that aren't listed don't play. Older documents say true and false. */
  readonly range: Readonly<Record<string, number | boolean>>
  readonly scenario: RangeKey
}

/** Older documents name the seats LJ and HJ as they were called then. */
const todaysKey = (scenario: RangeKey): RangeKey => scenario.replace('UTG', 'LJ').replace('MP', 'HJ')

/** A player's own ranges of one name. A change is a new collection. */
export class OwnCollection {
  /** What the collection lacks is played as in the built-in ranges under it. */
  readonly table: RangeTable = { ...rangeTable('cash_100'), ...this.ranges }

  constructor(
    readonly name: string,
    readonly ranges: RangeTable,
    private readonly scenarios: Readonly<Record<RangeKey, RangeKey>> = {},
  ) {}

  static read(name: string, stored: readonly Doc<UserRangeDoc>[]): OwnCollection {
    // Of two documents for one range the one with today's name counts.
    const oldestFirst = [...stored].sort((one, other) => Number(isToday(one)) - Number(isToday(other)))
    const byKey = <T>(valueOf: (document: Doc<UserRangeDoc>) => T) =>
      Object.fromEntries(oldestFirst.map(document => [todaysKey(document.id), valueOf(document)]))
    return new OwnCollection(
      name,
      byKey(({ data }) => weightsOf(data.range)),
      byKey(({ id }) => id),
    )
  }

  with(changes: RangeTable): OwnCollection {
    return new OwnCollection(this.name, { ...this.ranges, ...changes }, this.scenarios)
  }

  /** What a change of one decision's ranges does hand by hand. */
  paintedBy(changes: RangeTable): PaintedHands {
    const keys = Object.keys(changes)
    const isWhole = keys.some(key => !this.ranges[key])
    const weightsIn = (table: RangeTable) => (hand: StartingHandKey) => keys.map(key => table[key]?.[hand] ?? 0)
    const [from, to] = [weightsIn(this.table), weightsIn(changes)]
    const painted = ALL_HANDS.filter(hand => isWhole || `${from(hand)}` !== `${to(hand)}`)
    return {
      collection: this.name,
      ranges: keys.map(key => this.scenarioOf(key)),
      hands: Object.fromEntries(painted.map(hand => [hand, [from(hand), to(hand)]])),
      timestamp: new Date(),
    }
  }

  paint({ ranges, hands }: PaintedHands): OwnCollection {
    const painted = ranges.map((range, n) => {
      const weights = Object.entries(hands).map(([hand, [, to]]) => [hand, to[n]])
      return [todaysKey(range), { ...this.table[todaysKey(range)], ...Object.fromEntries(weights) }]
    })
    return this.with(Object.fromEntries(painted))
  }

  /** Where a range is stored: one that was found under an old name stays there. */
  scenarioOf(key: RangeKey): RangeKey {
    return this.scenarios[key] ?? key
  }
}

const isToday = ({ id }: { id: string }): boolean => todaysKey(id) === id

const weightsOf = (range: UserRangeDoc['range']): HandWeights =>
  Object.fromEntries(Object.entries(range).map(([hand, weight]) => [hand, Number(weight)]))
