import { INDEXED, RECORDS } from './access'
import type { Pool, Sql } from './database'
import { MENTION } from './mentions'

/** What an index looks at is dear to change, and counters change all the time. So the indexes look at this. */
const INDEXED_DATA = `indexed jsonb generated always as (case when collection = any('{${INDEXED}}') then data end) stored`

/** Tables and indexes. Those of the accounts are there before them. */
const PARTS = [
  `create unique index if not exists user_name on "user" (name)`,

  `create table if not exists documents (
    collection text collate "C" not null,
    id text collate "C" not null,
    -- The short fields, which queries look at. The others lie as text in "rest".
    data jsonb not null,
    rest text,
    ${INDEXED_DATA},
    mentions text[],
    version text not null,
    written timestamptz not null default now(),
    primary key (collection, id)
  )`,
  `create index if not exists documents_by_total on documents (collection, (indexed->'totalScore') desc nulls last)`,
  `create index if not exists scores_by_player on documents
    ((indexed->'userName'), (indexed->'game'), (indexed->'timestamp')) where collection = 'scores'`,
  `create index if not exists documents_by_mention on documents using gin (mentions) where mentions is not null`,

  `create table if not exists commits (
    id text primary key,
    player text,
    ids jsonb not null,
    collections text[] not null,
    time timestamptz not null default now()
  )`,
  `create index if not exists commits_by_time on commits (time)`,

  `create table if not exists events (
    -- Who counts it: "usage", "product", or "usage product".
    service text not null,
    name text not null,
    properties jsonb not null,
    mentions text[],
    time timestamptz not null,
    received timestamptz not null default now()
  )`,
  `create index if not exists events_by_mention on events using gin (mentions)`,
  `create index if not exists events_by_time on events (received)`,
]

const mentionsOf = (column: string) =>
  `array(select distinct coalesce(found[1], found[2])
    from regexp_matches(lower(${column}::text), '${MENTION.replaceAll("'", "''")}', 'g') found)`

/** For databases from the time before these columns of documents. */
const ADDITIONS: Readonly<Record<string, readonly string[]>> = {
  rest: [
    'alter table documents add column rest text, add column mentions text[]',
    'alter table commits add column player text',
    'alter table events add column mentions text[]',
    `update documents set mentions = ${mentionsOf('data')} where collection = any('{${RECORDS}}')`,
    `update events set mentions = ${mentionsOf('properties')}`,
  ],
  indexed: [
    'drop index if exists documents_by_total, scores_by_player',
    `alter table documents add column ${INDEXED_DATA}`,
  ],
}

export async function createTables(pool: Pool): Promise<void> {
  const connection = await pool.connect()
  try {
    // An old database may need its time.
    await connection.query('begin; set local statement_timeout = 0')
    for (const statement of await missingColumns(connection)) await connection.query(statement)
    for (const statement of await missingParts(connection)) await connection.query(statement)
    await connection.query('commit')
  } catch (error) {
    await connection.query('rollback')
    throw error
  } finally {
    connection.release()
  }
}

/** To make an index that is there already would still keep the players of other servers from writing meanwhile. */
async function missingParts(sql: Sql): Promise<string[]> {
  const names = PARTS.map(part => /if not exists (\w+)/.exec(part)![1])
  const { rows } = await sql.query<{ name: string }>(
    'select name from unnest($1::text[]) name where to_regclass(name) is null',
    [names],
  )
  return PARTS.filter((_, n) => rows.some(({ name }) => name === names[n]))
}

async function missingColumns(sql: Sql): Promise<string[]> {
  const { rows } = await sql.query<{ column_name: string }>(
    `select column_name from information_schema.columns where table_name = 'documents' and table_schema = current_schema()`,
  )
  const isMissing = (column: string) => rows.length > 0 && !rows.some(row => row.column_name === column)
  return Object.entries(ADDITIONS).flatMap(([column, statements]) => (isMissing(column) ? statements : []))
}
