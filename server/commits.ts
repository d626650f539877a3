import { randomBytes } from 'node:crypto'
import type { Fields, Write } from '../src/platform/documents'
import { accessTo, includes, RECORDS, type Access, type Player } from './access'
import type { Database, Sql } from './database'
import { mentionsIn } from './mentions'
import { lockPlayerOf } from './players'
import { CURRENT } from './reads'
import { forbidden, invalid, Refusal, tooMuch } from './refusal'
import type { Commit } from './requests'
import { makeRoom } from './room'
import { pack, unpack, type Stored } from './stored-document'
import { written } from './values'

/** What a commit has done: the ids of its writes for the device, the collections for those who watch. */
export interface Committed {
  readonly ids: readonly string[]
  readonly collections: readonly string[]
}

const GUEST_WRITES = 10
const GUEST_SIZE = 32_000
/** In characters of JSON. The largest by far are sessions of the simulator, with 125,000. */
const LARGEST_DOCUMENT = 1_000_000
/** In bytes: how much there may be in the large documents that a commit changes. They are all read at once. */
const LARGEST_CHANGE = 4_000_000
/** In bytes. */
const LARGE = 8000

/** A document while a commit works on it. What is replaced or deleted may come with its short fields only. */
interface Draft {
  readonly collection: string
  readonly id: string
  data: Fields | null
  commit: string | null
}

type Place = Pick<Draft, 'collection' | 'id'>

const keyOf = ({ collection, id }: Partial<Place>) => `${collection}/${id}`

/** `keep` hears how many bytes are to be stored, and may refuse. */
export function commitDocuments(
  database: Database,
  token: string | undefined,
  commit: Commit,
  keep: (bytes: number) => void,
): Promise<Committed> {
  return database.transaction(async sql => {
    const { writes, seen } = commit
    if (!token && (writes.length > GUEST_WRITES || JSON.stringify(commit).length > GUEST_SIZE)) {
      throw tooMuch('This is too much to store without an account.')
    }
    const ids = writes.map(write => write.id ?? randomBytes(10).toString('hex'))
    const collections = [...new Set(writes.map(write => write.collection))]
    const places = [...writes.map(({ collection }, n) => ({ collection, id: ids[n] })), ...seen]
    const changing = writes.filter(({ kind }) => kind === 'merge' || kind === 'update').map(keyOf)
    const [player, drafts] = await Promise.all([
      lockPlayerOf(sql, token),
      load(sql, token, { id: commit.id, ids, collections }, places, new Set(changing)),
    ])
    if (!drafts) return { ids: await idsOf(sql, commit.id, player), collections: [] }

    const draft = (collection: string, id: string) => drafts.get(keyOf({ collection, id }))!
    const overtaken = seen.some(
      ({ collection, id, commit }) => commitShown(accessTo(collection, player), draft(collection, id)) !== commit,
    )
    if (overtaken) {
      throw new Refusal(409, 'changed', 'This has been changed elsewhere meanwhile. Please try again.')
    }
    const now = new Date()
    const touched = new Set<Draft>()
    writes.forEach((write, n) => {
      const document = draft(write.collection, ids[n])
      document.data = apply(accessTo(write.collection, player), write, document, now)
      touched.add(document)
    })
    const gone = [...touched].filter(document => !document.data)
    const kept = [...touched].flatMap(({ collection, id, data }): Packed[] => {
      const { size = LARGEST_DOCUMENT } = accessTo(collection, player)
      return data ? [{ collection, id, ...pack(data, size) }] : []
    })
    await makeRoom(sql, player, kept, keep)
    store(sql, commit.id, gone, kept)
    return { ids, collections }
  })
}

interface Note extends Committed {
  readonly id: string
}

type Packed = Place & Stored

const AMONG = '(collection, id) in (select * from unnest($1::text[], $2::text[]))'
const among = (places: readonly Place[]) => [places.map(({ collection }) => collection), places.map(({ id }) => id)]

/** Notes the commit and answers the documents that it is about, or nothing if it has been here before. */
async function load(
  sql: Sql,
  token: string | undefined,
  { id, ids, collections }: Note,
  wanted: readonly Place[],
  changing: ReadonlySet<string>,
): Promise<Map<string, Draft> | undefined> {
  const drafts = new Map<string, Draft>()
  for (const { collection, id } of wanted) {
    drafts.set(keyOf({ collection, id }), { collection, id, data: null, commit: null })
  }
  const places = [...drafts.values()]
  const { rows } = await sql.query<Place & Stored & { commit: string | null; size: number | null }>(
    `with noted as (
       insert into commits (id, player, ids, collections)
       values ($3, (select "userId" from session where token = $4), $5, $6) on conflict do nothing returning id
     )
     select collection, id, data::text, case when octet_length(rest) <= ${LARGE} then rest end as rest,
       octet_length(rest) as size, version as commit
     from documents where ${AMONG} and ${CURRENT}
     union all select null, id, null, null, null, null from noted`,
    [...among(places), id, token, JSON.stringify(ids), collections],
  )
  if (!rows.some(row => row.commit === null)) return undefined
  const large = rows.filter(row => row.size! > LARGE && changing.has(keyOf(row)))
  if (large.reduce((sum, { size }) => sum + size!, 0) > LARGEST_CHANGE) throw tooMuch()
  const rests = await restsOf(sql, large)
  for (const { collection, id, commit, data, rest } of rows) {
    if (commit === null) continue
    const key = keyOf({ collection, id })
    drafts.set(key, { collection, id, data: JSON.parse(unpack({ data, rest: rests.get(key) ?? rest })), commit })
  }
  return drafts
}

/** What large documents hold beside their short fields. */
async function restsOf(sql: Sql, places: readonly Place[]): Promise<ReadonlyMap<string, string>> {
  if (places.length === 0) return new Map()
  const { rows } = await sql.query<Place & { rest: string }>(
    `select collection, id, rest from documents where ${AMONG}`,
    among(places),
  )
  return new Map(rows.map(row => [keyOf(row), row.rest]))
}

/** The first answer to a commit, for whom it was meant: boards show the ids of players' commits to everybody. */
async function idsOf(sql: Sql, commit: string, player: Player | null): Promise<readonly string[]> {
  const { rows } = await sql.query<{ ids: string[]; writer: string | null }>(
    'select ids, player as writer from commits where id = $1',
    [commit],
  )
  const [{ ids, writer }] = rows
  if (writer && writer !== player?.id) throw forbidden()
  return ids
}

/** The document's commit as reads show it: to those who may not read the document, it isn't there. */
function commitShown({ reads }: Access, { id, data, commit }: Draft): string | null {
  if (!reads) throw forbidden()
  return data && includes(reads, id, data) ? commit : null
}

const isScore = (value: unknown) => Number.isInteger(value) && Number(value) >= 0 && Number(value) <= 1_000_000

/** The document after the write, if the writer may make it so. */
function apply(access: Access, write: Write, { id, data: before }: Draft, now: Date): Fields | null {
  const { writes, adds, fixed = [], scores = [] } = access
  const mayWrite = writes && includes(writes, id)
  const mayAdd = adds && write.kind === 'set' && !before && write.id === adds.id
  if (!mayWrite && !mayAdd) throw forbidden()
  if (write.kind === 'update' && !before) throw new Refusal(404, 'not-found', 'There is no such document.')

  const after = written(write, before, now)
  if (!after) return null
  const given = 'data' in write ? write.data : {}
  if (fixed.some(field => field in given) || !includes((writes ?? adds)!, id, after)) throw forbidden()
  if (!scores.every(field => isScore(after[field]))) throw invalid('A score is a whole number up to a million.')
  for (const field of fixed) after[field] = before?.[field]
  return after
}

function store(sql: Sql, commit: string, gone: readonly Place[], kept: readonly Packed[]): void {
  void sql.query(
    `with deleted as (
       delete from documents where (collection, id) in (select * from unnest($1::text[], $2::text[]))
     )
     insert into documents (version, collection, id, data, rest, mentions)
     select $3, collection, id, data, rest, string_to_array(mentions, ' ')
     from unnest($4::text[], $5::text[], $6::jsonb[], $7::text[], $8::text[])
       as kept (collection, id, data, rest, mentions)
     on conflict (collection, id) do update
     set version = excluded.version, data = excluded.data, rest = excluded.rest, written = excluded.written`,
    [
      gone.map(({ collection }) => collection),
      gone.map(({ id }) => id),
      commit,
      kept.map(({ collection }) => collection),
      kept.map(({ id }) => id),
      kept.map(({ data }) => data),
      kept.map(({ rest }) => rest),
      kept.map(({ collection, data, rest }) =>
        RECORDS.includes(collection) ? mentionsIn(data + (rest ?? '')).join(' ') : null,
      ),
    ],
  )
}
