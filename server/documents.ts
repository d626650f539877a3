/*
 * Reads and writes documents in PostgreSQL and lets each caller do only what the access rules of
 * the collection allow. A read becomes a single statement with the rules among its conditions. A
 * commit runs in one transaction: it is noted by its id, the documents concerned are loaded as
 * drafts, compared with what the device has seen, changed in memory and stored together. A refusal
 * at any step takes back everything, the note included.
 */
import { randomBytes } from 'node:crypto'
import type { Fields, StoredDoc, Write } from '../src/platform/documents'
import { accessTo, includes, MONTHLY, type Access } from './access'
import type { Database, Sql } from './database'
import { lockPlayerOf, playerOf } from './players'
import { forbidden, Refusal } from './refusal'
import type { Commit, Read } from './requests'
import { written } from './values'

/** What a commit has done: the ids of its writes for the device, the collections for those who watch. */
export interface Committed {
  readonly ids: readonly string[]
  readonly collections: readonly string[]
}

/**
 * On a monthly board only what was written since the month began in UTC counts. Older entries are
 * treated as absent, by reads and by commits alike.
 */
const CURRENT = `(collection <> all('{${MONTHLY}}') or written >= date_trunc('month', now(), 'UTC'))`

const COMPARISONS = { '==': '=', '>=': '>=', '<=': '<=' } as const

export async function readDocuments(sql: Sql, token: string | undefined, read: Read): Promise<StoredDoc[]> {
  const { reads } = accessTo(read.collection, await playerOf(sql, token))
  if (!reads) throw forbidden()

  const values: unknown[] = []
  // `push` answers the new length, which is just the number of the parameter: the first value
  // becomes $1.
  const given = (value: unknown) => `$${values.push(value)}`
  const json = (value: unknown) => `${given(JSON.stringify(value))}::jsonb`
  const conditions = [`collection = ${given(read.collection)}`, CURRENT]
  for (const id of [read.id, reads.id]) if (id !== undefined) conditions.push(`id = ${given(id)}`)
  // Documents the rules withhold are not found, rather than refused.
  for (const [field, value] of Object.entries(reads.data ?? {})) conditions.push(`data->'${field}' = ${json(value)}`)
  for (const [field, operator, value] of read.where ?? []) {
    conditions.push(
      operator === 'in'
        ? `data->'${field}' in (select jsonb_array_elements(${json(value)}))`
        : `data->'${field}' ${COMPARISONS[operator]} ${json(value)}`,
    )
  }
  const { orderBy, limit, fields } = read
  const content = fields
    ? `(select coalesce(jsonb_object_agg(key, value), '{}') from jsonb_each(data) where key = any(${given(fields)}::text[]))`
    : 'data'
  // Documents without the field come last in both directions. By default PostgreSQL would put them
  // first when descending.
  const order = orderBy ? `order by data->'${orderBy.field}' ${orderBy.descending ? 'desc' : 'asc'} nulls last` : ''
  const { rows } = await sql.query<StoredDoc>(
    `select id, ${content} as data, version as commit from documents
     where ${conditions.join(' and ')} ${order} ${limit ? `limit ${given(limit)}` : ''}`,
    values,
  )
  return rows
}

const GUEST_WRITES = 10
const GUEST_SIZE = 32_000

/** A document while a commit works on it. */
interface Draft {
  readonly collection: string
  readonly id: string
  data: Fields | null
  commit: string | null
}

export function commitDocuments(database: Database, token: string | undefined, commit: Commit): Promise<Committed> {
  // May run several times, so it must change nothing outside the transaction.
  return database.transaction(async sql => {
    const player = await lockPlayerOf(sql, token)
    const { writes, seen } = commit
    if (!player && (writes.length > GUEST_WRITES || JSON.stringify(commit).length > GUEST_SIZE)) {
      throw new Refusal(413, 'too-much', 'This is too much to store without an account.')
    }
    const ids = writes.map(write => write.id ?? randomBytes(10).toString('hex'))
    const collections = [...new Set(writes.map(write => write.collection))]
    // Has to come before any change: a commit sent again gets its first ids and adds nothing
    // twice. Its empty collections say that nothing has changed.
    const earlier = await register(sql, commit.id, { ids, collections })
    if (earlier) return { ids: earlier, collections: [] }

    const drafts = await load(sql, [...writes.map(({ collection }, n) => ({ collection, id: ids[n] })), ...seen])
    const draft = (collection: string, id: string) => drafts.get(`${collection}/${id}`)!
    // The commit that last wrote a document is its version, and null stands for none. Any
    // difference means that the device decided on something outdated.
    const overtaken = seen.some(
      ({ collection, id, commit }) => commitShown(accessTo(collection, player), draft(collection, id)) !== commit,
    )
    if (overtaken) {
      throw new Refusal(409, 'changed', 'This has been changed elsewhere meanwhile. Please try again.')
    }
    const now = new Date()
    // A set, as several writes may share a draft. Each builds on the one before, and the document
    // is stored once: an upsert can't touch the same row twice.
    const touched = new Set<Draft>()
    writes.forEach((write, n) => {
      const document = draft(write.collection, ids[n])
      document.data = apply(accessTo(write.collection, player), write, document, now)
      touched.add(document)
    })
    await store(sql, commit.id, [...touched])
    return { ids, collections }
  })
}

/** Notes the commit, or answers the ids of the same commit if it has been here before. */
async function register(sql: Sql, id: string, { ids, collections }: Committed): Promise<readonly string[] | undefined> {
  const { rows } = await sql.query(
    `insert into commits (id, ids, collections) values ($1, $2::jsonb, $3::text[])
     on conflict do nothing returning id`,
    [id, JSON.stringify(ids), collections],
  )
  // No row means that the id was there already. If the same commit is still under way elsewhere,
  // the insert waits for its end.
  if (rows.length > 0) return undefined
  return (await sql.query<{ ids: string[] }>('select ids from commits where id = $1', [id])).rows[0].ids
}

async function load(sql: Sql, wanted: { collection: string; id: string }[]): Promise<Map<string, Draft>> {
  // Each wanted document starts as absent, and the rows found replace these drafts. The map also
  // removes duplicates.
  const drafts = new Map<string, Draft>()
  for (const { collection, id } of wanted)
    drafts.set(`${collection}/${id}`, { collection, id, data: null, commit: null })
  const { rows } = await sql.query<Draft>(
    `select collection, id, data, version as commit from documents
     where (collection, id) in (select * from unnest($1::text[], $2::text[])) and ${CURRENT}`,
    [[...drafts.values()].map(draft => draft.collection), [...drafts.values()].map(draft => draft.id)],
  )
  for (const row of rows) drafts.set(`${row.collection}/${row.id}`, row)
  return drafts
}

/** The document's commit as reads show it: to those who may not read the document, it isn't there. */
function commitShown({ reads }: Access, { id, data, commit }: Draft): string | null {
  if (!reads) throw forbidden()
  return data && includes(reads, id, data) ? commit : null
}

/** The document after the write, if the writer may make it so. */
function apply({ writes, adds, fixed = [] }: Access, write: Write, { id, data: before }: Draft, now: Date) {
  const mayWrite = writes && includes(writes, id)
  // Adding is for new documents only. The id compared is the device's, not the drawn one: where
  // the rule has none, the device may not choose one.
  const mayAdd = adds && write.kind === 'set' && !before && write.id === adds.id
  if (!mayWrite && !mayAdd) throw forbidden()
  if (write.kind === 'update' && !before) throw new Refusal(404, 'not-found', 'There is no such document.')

  const after = written(write, before, now)
  if (!after) return null
  const given = 'data' in write ? write.data : {}
  // The rules judge the whole result, not only the fields sent. Fixed fields may not be sent at
  // all, and the next line carries over their old values, which a `set` would otherwise drop.
  if (fixed.some(field => field in given) || !includes((writes ?? adds)!, id, after)) throw forbidden()
  return { ...after, ...Object.fromEntries(fixed.map(field => [field, before?.[field]])) }
}

async function store(sql: Sql, commit: string, drafts: readonly Draft[]): Promise<void> {
  const kept = drafts.filter(draft => draft.data)
  const gone = drafts.filter(draft => !draft.data)
  if (kept.length > 0) {
    await sql.query(
      `insert into documents (collection, id, data, version)
       select collection, id, data, $2 from jsonb_to_recordset($1::jsonb) as kept (collection text, id text, data jsonb)
       on conflict (collection, id)
       do update set data = excluded.data, version = excluded.version, written = excluded.written`,
      [JSON.stringify(kept), commit],
    )
  }
  if (gone.length > 0) {
    await sql.query('delete from documents where (collection, id) in (select * from unnest($1::text[], $2::text[]))', [
      gone.map(draft => draft.collection),
      gone.map(draft => draft.id),
    ])
  }
}
