import { getStatsKeys, type RangeFamilyName } from '../core/range-families'
import type { Condition, DocumentDatabase, Query, Write } from '../platform/documents'

/** Finds what is stored for a family, also under the names that it had before. */
export const ofFamily = (range: RangeFamilyName): Condition => ['range', 'in', getStatsKeys(range)]

/** The most that one commit takes. */
export const LARGEST_COMMIT = 500

export async function commitInBatches(documents: DocumentDatabase, writes: readonly Write[]): Promise<void> {
  for (let start = 0; start < writes.length; start += LARGEST_COMMIT) {
    await documents.commit(writes.slice(start, start + LARGEST_COMMIT))
  }
}

export async function deleteFound(documents: DocumentDatabase, query: Query): Promise<void> {
  const found = await documents.query({ ...query, fields: [] })
  await commitInBatches(
    documents,
    found.map(({ id }) => ({ kind: 'delete', collection: query.collection, id })),
  )
}
