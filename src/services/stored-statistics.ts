import { getStatsKeys, type RangeFamilyName } from '../core/range-families'
import type { Condition, DocumentDatabase, Query } from '../platform/documents'

/** Finds what is stored for a family, also under the names that it had before. */
export const ofFamily = (range: RangeFamilyName): Condition => ['range', 'in', getStatsKeys(range)]

/** The most that one commit takes. */
const LARGEST_COMMIT = 500

export const inBatches = <T>(list: readonly T[], size: number): T[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, n) => list.slice(n * size, (n + 1) * size))

export async function deleteFound(documents: DocumentDatabase, query: Query): Promise<void> {
  const { collection } = query
  const found = await documents.query({ ...query, fields: [] })
  for (const batch of inBatches(found, LARGEST_COMMIT)) {
    await documents.commit(batch.map(({ id }) => ({ kind: 'delete', collection, id })))
  }
}
