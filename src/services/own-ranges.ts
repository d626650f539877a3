import { computed, inject, Injectable, signal } from '@angular/core'
import { DEFAULT_FAMILY, findFamily, RANGE_FAMILIES, type RangeFamilyName } from '../core/range-families'
import type { HandWeights, RangeKey, RangeTable } from '../core/starting-hands'
import { collectionOf, DOCUMENTS, type Condition, type Write } from '../platform/documents'
import { tableOfFamily } from '../ranges/range-tables'
import { OwnCollection, type UserRangeDoc } from './own-collection'
import { withoutPainted, type PaintedHands } from './painted-hands'
import { PlayerSession, type Player } from './player-session'
import { Road } from './road/road'

interface UserRangeListDoc {
  readonly userName: string
  /** In the order in which the collections were made. */
  readonly rangeList: readonly string[]
  readonly timestamp: Date
}

export const NAME_TAKEN = 'You already have a collection with this name, try again.'

const BUILT_IN: readonly RangeFamilyName[] = RANGE_FAMILIES.map(({ name }) => name)

/** The range collections that a player has made, and with them every family that there is to choose and to play by. */
@Injectable({ providedIn: 'root' })
export class OwnRanges {
  private readonly documents = inject(DOCUMENTS)
  private readonly road = inject(Road)
  private readonly session = inject(PlayerSession)
  private readonly list = signal<readonly string[] | undefined>(undefined)
  /** What the server has refused stays as it was painted, until the player goes. */
  private refused: readonly PaintedHands[] = []
  private endWatch?: () => void

  /** The names of the player's collections, unknown until the server has told them. A guest has none. */
  readonly names = this.list.asReadonly()
  /** For menus: the built-in families, and then the player's own. */
  readonly families = computed(() => [...BUILT_IN, ...(this.names() ?? [])])

  constructor() {
    this.road.onRefused(({ kind, data }) => {
      if (kind === 'hands') this.refused = [...this.refused, data as PaintedHands]
    })
    this.session.onChange(() => {
      this.refused = []
      this.watchNames()
    })
    this.watchNames()
  }

  /** What plays for a chosen family: without its collection, the built-in ranges that everybody starts with. */
  played(family: RangeFamilyName): RangeFamilyName {
    const isThere = findFamily(family) || (this.names()?.includes(family) ?? true)
    return isThere ? family : DEFAULT_FAMILY
  }

  /** The ranges of any family. None for a collection that this player doesn't have. */
  async tableOf(family: RangeFamilyName): Promise<RangeTable | undefined> {
    return tableOfFamily(family) ?? (await this.read(family))?.table
  }

  read(name: string): Promise<OwnCollection | undefined> {
    return this.session.run(this.session.player, player =>
      this.withWaiting(player, name, async () => {
        const [list, stored] = await Promise.all([
          this.documents.get<UserRangeListDoc>('userRanges', player.displayName),
          this.documents.query<UserRangeDoc>({ collection: rangesOf(player, name) }),
        ])
        return list?.rangeList.includes(name) ? OwnCollection.read(name, stored) : undefined
      }),
    )
  }

  /** The collection with some of its ranges as they are by now: another device may have painted them. */
  renewed(collection: OwnCollection, keys: readonly RangeKey[]): Promise<OwnCollection | undefined> {
    const { name } = collection
    return this.session.run(this.session.player, player =>
      this.withWaiting(player, name, async () => {
        const scenarios = keys.map(key => collection.scenarioOf(key))
        const where: Condition[] = [['scenario', 'in', scenarios]]
        const stored = await this.documents.query<UserRangeDoc>({ collection: rangesOf(player, name), where })
        return collection.with(OwnCollection.read(name, stored).ranges)
      }),
    )
  }

  /**
   * Copies a family under a new name: all of it, or nothing. Ranges of an earlier collection of that name go. Answers
   * nothing when the player has changed meanwhile.
   */
  async create(name: string, source: RangeFamilyName): Promise<OwnCollection | undefined> {
    const { player } = this.session
    const table = await this.tableOf(source)
    if (!table) throw new Error(`You have no collection "${source}".`)
    const names = await this.changeNames(
      player,
      names => {
        if (names.includes(name)) throw new Error(NAME_TAKEN)
        return [...names, name]
      },
      player => this.copyOf(player, name, table),
    )
    return names && new OwnCollection(name, table)
  }

  /** Takes a name out of the player's list, and answers those that are left. The ranges stay until it is used again. */
  async delete(name: string): Promise<readonly string[] | undefined> {
    const { player } = this.session
    const names = await this.changeNames(player, names => names.filter(other => other !== name))
    this.refused = this.refused.filter(({ collection }) => collection !== name)
    if (player) await this.road.drop('hands', player, ({ collection }) => collection === name)
    return names
  }

  /** Goes at once, or when it can. Answers whether it is saved by now. */
  async paint(painted: PaintedHands): Promise<boolean> {
    const { player } = this.session
    const isSaved = player !== null && (await this.road.add('hands', player, painted))
    if (isSaved) this.refused = this.refused.map(refused => withoutPainted(refused, painted))
    return isSaved
  }

  /** Called with the reason for which the server will never save what was painted. Returns what ends it. */
  onRefused(listener: (error: Error) => void): () => void {
    return this.road.onRefused(({ kind }, error) => kind === 'hands' && listener(error))
  }

  /** What the server doesn't know lies over what it answers. It may learn it while it is asked. */
  private async withWaiting(
    player: Player,
    name: string,
    read: () => Promise<OwnCollection | undefined>,
  ): Promise<OwnCollection | undefined> {
    const waiting = () =>
      [...this.refused, ...this.road.waiting('hands', player)].filter(({ collection }) => collection === name)
    const before = waiting()
    const collection = await read()
    return collection && [...before, ...waiting()].reduce((painted, hands) => painted.paint(hands), collection)
  }

  private async copyOf(player: Player, name: string, table: RangeTable): Promise<Write[]> {
    const collection = rangesOf(player, name)
    const earlier = await this.documents.query({ collection, fields: [] })
    return [
      ...Object.entries(table).map(([key, range]) => rangeDocument(player, name, key, range)),
      ...earlier.filter(({ id }) => !(id in table)).map(({ id }): Write => ({ kind: 'delete', collection, id })),
    ]
  }

  /** Changes the list as it is stored: another device may have changed it too. */
  private async changeNames(
    player: Player | null,
    change: (names: readonly string[]) => readonly string[],
    rangesFor?: (player: Player) => Promise<readonly Write[]>,
  ): Promise<readonly string[] | undefined> {
    const names = await this.session.run(player, async player => {
      const ranges = (await rangesFor?.(player)) ?? []
      const userName = player.displayName
      let rangeList: readonly string[] = []
      await this.documents.transaction(async get => {
        const stored = await get<UserRangeListDoc>('userRanges', userName)
        rangeList = change(stored?.rangeList ?? [])
        const data = { userName, rangeList, timestamp: new Date() } satisfies UserRangeListDoc
        return [{ kind: 'set', collection: 'userRanges', id: userName, data }, ...ranges]
      })
      return rangeList
    })
    if (names) this.list.set(names)
    return names
  }

  private watchNames(): void {
    this.endWatch?.()
    const { player } = this.session
    this.list.set(player ? undefined : [])
    this.endWatch = player
      ? this.documents.watch<UserRangeListDoc>(
          { collection: 'userRanges', where: [['userName', '==', player.displayName]] },
          ([list]) => this.list.set(list?.data.rangeList ?? []),
        )
      : undefined
  }
}

const rangesOf = ({ displayName }: Player, name: string): string => collectionOf('userRanges', displayName, name)

function rangeDocument(player: Player, name: string, scenario: RangeKey, range: HandWeights): Write {
  const played = Object.fromEntries(Object.entries(range).filter(([, weight]) => weight))
  const data = { userName: player.displayName, rangeName: name, range: played, scenario } satisfies UserRangeDoc
  return { kind: 'set', collection: rangesOf(player, name), id: scenario, data }
}
