import type { Read } from '../src/platform/documents'
import { accessTo, INDEXED, MONTHLY, type Part } from './access'
import type { Sql } from './database'
import { isSessionOf, playerOf } from './players'
import { AS_ASKED } from './prepared'
import { forbidden, tooMuch } from './refusal'
import { unpack, type Stored } from './stored-document'

export interface Page {
  /** A list in JSON. */
  readonly documents: string
  /** The ids of those that are still to come. */
  readonly more: readonly string[]
}

/** A month's scores count as missing when the next one has begun. */
export const CURRENT = `(collection <> all('{${MONTHLY}}') or written >= date_trunc('month', now(), 'UTC'))`

const COMPARISONS = { '==': '=', '>=': '>=', '<=': '<=' } as const

/** In characters, more or less. A phone on a slow line has it within seconds. */
const PAGE = 1_000_000
/** In characters: what a document takes in an answer beside its content. */
const FRAME = 80
/** A query without a limit finds all that there is. Ten years of daily play don't make so many documents of one kind. */
const MOST_FOUND = 100_000

interface Row extends Stored {
  readonly id: string
  readonly commit: string
}

export async function readDocuments(sql: Sql, token: string | undefined, read: Read): Promise<Page> {
  const own = await readOwn(sql, token, read)
  if (own && own.documents !== '[]') return own
  const { reads, rows } = accessTo(read.collection, await playerOf(sql, token))
  if (!reads) throw forbidden()
  return own ?? find(sql, read, reads, rows)
}

/** Below a player's name it is mostly he who asks. Then one question to the database is enough. */
async function readOwn(sql: Sql, token: string | undefined, read: Read): Promise<Page | undefined> {
  const [, name] = read.collection.split('/')
  if (!token || !name) return undefined
  const { reads } = accessTo(read.collection, { id: '', email: '', name })
  return reads && find(sql, read, reads, Infinity, { token, name })
}

interface Owner {
  readonly token: string
  readonly name: string
}

async function find(sql: Sql, read: Read, part: Part, most = Infinity, owner?: Owner): Promise<Page> {
  const { text, values } = statement(read, part, Math.min(read.limit ?? MOST_FOUND, most), owner)
  const { rows } = await sql.query<Row>(text, values)
  if (rows.length === MOST_FOUND) throw tooMuch('This is too much to read at once.')
  const page = rows.filter(row => row.data !== null)
  return { documents: `[${page.map(toJson).join()}]`, more: rows.slice(page.length).map(row => row.id) }
}

const toJson = ({ id, commit, ...stored }: Row) =>
  `{"id":${JSON.stringify(id)},"commit":${JSON.stringify(commit)},"data":${unpack(stored)}}`

/** Finds everything, and brings along as much of it as a page holds. With an owner, it is for his eyes only. */
function statement({ collection, ids, where = [], orderBy, fields }: Read, part: Part, limit: number, owner?: Owner) {
  const values: unknown[] = []
  const given = (value: unknown) => `$${values.push(value)}`
  const json = (value: unknown) => `${given(JSON.stringify(value))}::jsonb`

  const stored = (field: string) => `${INDEXED.includes(collection) ? 'indexed' : 'data'}->'${field}'`

  const conditions = [`collection = ${given(collection)}`, CURRENT]
  if (owner) conditions.push(isSessionOf(given(owner.token), given(owner.name)))
  if (part.id !== undefined) conditions.push(`id = ${given(part.id)}`)
  for (const [field, value] of Object.entries(part.data ?? {})) conditions.push(`${stored(field)} = ${json(value)}`)
  for (const [field, operator, value] of where) {
    conditions.push(
      operator === 'in'
        ? `${stored(field)} = any(${given(value.map(item => JSON.stringify(item)))}::jsonb[])`
        : `${stored(field)} ${COMPARISONS[operator]} ${json(value)}`,
    )
  }
  let order = orderBy ? `order by ${stored(orderBy.field)} ${orderBy.descending ? 'desc' : 'asc'} nulls last` : ''
  if (ids) {
    const list = `${given(ids)}::text[]`
    conditions.push(`id = any(${list})`)
    order = `order by array_position(${list}, id)`
  }

  let content = 'data::text'
  let length = 'pg_column_size(data) + coalesce(octet_length(rest), 0)'
  if (fields) {
    const names = `${given(fields)}::text[]`
    const isShort = `rest is null or data ?& ${names}`
    content = `(select coalesce(jsonb_object_agg(key, value), '{}')::text
      from jsonb_each(case when ${isShort} then data else data || rest::jsonb end)
      where key = any(${names}))`
    length = `pg_column_size(data) + case when ${isShort} then 0 else octet_length(rest) end`
  }
  const text = `${AS_ASKED}
    select id, version as commit,
      case when before < ${PAGE} then ${content} end as data,
      case when before < ${PAGE} then ${fields ? 'null' : 'rest'} end as rest
    from (
      select *, sum(length) over (rows unbounded preceding) - length as before
      from (
        select id, version, data, rest, ${FRAME} + ${length} as length from documents
        where ${conditions.join(' and ')} ${order} limit ${given(limit)}
      ) found
    ) measured`
  return { text, values }
}
