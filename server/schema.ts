import { INDEXED, RECORDS } from './access'
import type { Database, Sql } from './database'
import { MENTION } from './mentions'

/**
 * What an index looks at is dear to change, and counters change all the time. So the indexes look at a copy, which is
 * only made in the collections that need it.
 */
const COPY = `
  create or replace function copy_data() returns trigger language plpgsql
    as 'begin new.indexed := new.data; return new; end';
  create or replace trigger copy_data before insert or update of data on documents
    for each row when (new.collection = any('{${INDEXED}}')) execute function copy_data()`

/** Tables and indexes. Those of the accounts are there before them. */
const PARTS = [
  `create unique index if not exists user_name on "user" (name)`,

  `create table if not exists documents (
    collection text collate "C" not null,
    id text collate "C" not null,
    -- The short fields, which queries look at. The others lie as text in "rest".
    data jsonb not null,
    rest text,
    indexed jsonb,
    mentions text[],
    version text not null,
    written timestamptz not null default now(),
    primary key (collection, id)
  );
  ${COPY}`,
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

/** For databases from the time before these columns of documents. */
const ADDITIONS: Readonly<Record<string, readonly string[]>> = {
  rest: [
    'alter table documents add column rest text, add column mentions text[]',
    'alter table commits add column player text',
    'alter table events add column mentions text[]',
  ],
  indexed: [
    'drop index if exists documents_by_total, scores_by_player',
    'alter table documents add column if not exists indexed jsonb',
    // For a while the database filled it by itself. But to add such a column, it writes all documents anew.
    'alter table documents alter column indexed drop expression if exists',
    COPY,
  ],
}

const mentionsOf = (column: string) =>
  `array(select distinct coalesce(found[1], found[2])
    from regexp_matches(lower(${column}::text), '${MENTION.replaceAll("'", "''")}', 'g') found)`

/** How many pages of a table change at once. */
const PORTION = 100

interface Filling {
  readonly table: string
  readonly update: string
}

/** Gives rows what they lack, page by page: to look for the next ones from the start takes longer with each portion. */
const fill = (table: string, column: string, value: string, rows = 'true'): Filling => ({
  table,
  update: `update ${table} set ${column} = ${value}
    where ctid >= $1::tid and ctid < $2::tid and ${column} is null and ${rows}`,
})
const fillDocuments = (column: string, value: string, collections: readonly string[]) =>
  fill('documents', column, value, `collection = any('{${collections}}')`)

/** What rows may lack where there is no such index yet. */
const FILLINGS: Readonly<Record<string, Filling>> = {
  documents_by_total: fillDocuments('indexed', 'data', INDEXED),
  documents_by_mention: fillDocuments('mentions', mentionsOf('data'), RECORDS),
  events_by_mention: fill('events', 'mentions', mentionsOf('properties')),
}

/**
 * Makes what is missing. A large database takes its time for it, and goes on where it was when somebody stops it: its
 * rows change in portions, between which it can tidy up.
 */
export async function createTables(database: Database): Promise<void> {
  const change = <T>(work: (sql: Sql) => Promise<T>) =>
    database.transaction(async sql => {
      await sql.query('set local statement_timeout = 0')
      return work(sql)
    })
  const make = (find: (sql: Sql) => Promise<readonly string[]>) =>
    change(async sql => {
      for (const statement of await find(sql)) await sql.query(statement)
    })
  await make(missingColumns)
  await make(outdatedCopy)
  for (const { table, update } of await missingContent(database)) {
    // What is written meanwhile lacks nothing.
    const pages = await pagesOf(database, table)
    for (let page = 0; page < pages; page += PORTION) {
      await change(sql => sql.query(update, [`(${page},0)`, `(${page + PORTION},0)`]))
    }
  }
  await make(missingParts)
}

async function missingColumns(sql: Sql): Promise<string[]> {
  const { rows } = await sql.query<{ column_name: string }>(
    `select column_name from information_schema.columns
     where table_name = 'documents' and table_schema = current_schema() and is_generated = 'NEVER'`,
  )
  const isMissing = (column: string) => rows.length > 0 && !rows.some(row => row.column_name === column)
  return Object.entries(ADDITIONS).flatMap(([column, statements]) => (isMissing(column) ? statements : []))
}

/**
 * The trigger keeps the list of collections that it was made with. One that is new to it has no documents yet; one that
 * only it knows is that of a newer server beside this one.
 */
async function outdatedCopy(sql: Sql): Promise<string[]> {
  const { rows } = await sql.query(
    `select from pg_trigger where tgrelid = to_regclass('documents') and tgname = 'copy_data'
     and (string_to_array(substring(pg_get_triggerdef(oid) from '{(.*)}'), ',') @> $1) is not true`,
    [INDEXED],
  )
  return rows.length > 0 ? [COPY] : []
}

async function pagesOf(sql: Sql, table: string): Promise<number> {
  const { rows } = await sql.query<{ pages: number }>(
    `select (pg_relation_size($1) / current_setting('block_size')::int)::int as pages`,
    [table],
  )
  return rows[0].pages
}

async function missingContent(sql: Sql): Promise<Filling[]> {
  const missing = await missingOf(sql, ['documents', ...Object.keys(FILLINGS)])
  return missing.includes('documents') ? [] : missing.map(index => FILLINGS[index])
}

/** To make an index that is there already would still keep the players of other servers from writing meanwhile. */
async function missingParts(sql: Sql): Promise<string[]> {
  const nameOf = (part: string) => /if not exists (\w+)/.exec(part)![1]
  const missing = await missingOf(sql, PARTS.map(nameOf))
  return PARTS.filter(part => missing.includes(nameOf(part)))
}

async function missingOf(sql: Sql, names: readonly string[]): Promise<string[]> {
  const { rows } = await sql.query<{ name: string }>(
    'select name from unnest($1::text[]) name where to_regclass(name) is null',
    [names],
  )
  return rows.map(({ name }) => name)
}
