import { findFamily, type RangeFamilyName } from '../core/range-families'
import type { RangeTable } from '../core/starting-hands'
import { PackedTables } from './packed-tables'

const FILE = 'assets/preflopRanges/tables.bin'

let tables: PackedTables | undefined
let loading: Promise<void> | undefined

export function openRangeTables(file: Uint8Array): void {
  tables = new PackedTables(file)
}

async function loadRangeTables(): Promise<void> {
  const response = await fetch(FILE)
  if (!response.ok) throw new Error(`The range tables could not be loaded: ${response.status}`)
  openRangeTables(new Uint8Array(await response.arrayBuffer()))
}

/** For the route of a screen that reads ranges: the tables load beside its code, and are there before it opens. */
export async function withRangeTables<Screen>(screen: Promise<Screen>): Promise<Screen> {
  loading ??= loadRangeTables().catch((error: unknown) => {
    loading = undefined
    throw error
  })
  const [loaded] = await Promise.all([screen, loading])
  return loaded
}

/** The built-in table of a family, also under an older name. None for the player's own collections. */
export function tableOfFamily(name: RangeFamilyName): RangeTable | undefined {
  const family = findFamily(name)
  return family && rangeTable(family.table)
}

/** The built-in table of that file name. Never written into. */
export function rangeTable(name: string): RangeTable {
  if (!tables) throw new Error('The range tables are not loaded: the route of this screen needs withRangeTables')
  return tables.table(name)
}
