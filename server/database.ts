import pg from 'pg'
import { DatabaseThread } from './database-thread'
import type { Settings } from './settings'

export interface Sql {
  query<Row = Record<string, unknown>>(text: string, values?: unknown[]): Promise<{ rows: Row[] }>
}

export interface Connection extends Sql {
  release(): void
}

export interface Pool {
  connect(): Promise<Connection>
  /** Where transactions end before they are on disk: resolves when everything until now is there. */
  flushed?(): Promise<void>
  end(): Promise<void>
}

const SCHEMA = `
  create table if not exists documents (
    collection text collate "C" not null,
    id text collate "C" not null,
    data jsonb not null,
    version text not null,
    written timestamptz not null default now(),
    primary key (collection, id)
  );
  create index if not exists documents_by_total on documents (collection, (data->'totalScore') desc nulls last);
  create index if not exists scores_by_player on documents
    ((data->'userName'), (data->'game'), (data->'timestamp')) where collection = 'scores';

  create table if not exists commits (
    id text primary key,
    ids jsonb not null,
    collections text[] not null,
    time timestamptz not null default now()
  );
  create index if not exists commits_by_time on commits (time);

  create table if not exists events (
    service text not null,
    name text not null,
    properties jsonb not null,
    time timestamptz not null,
    received timestamptz not null default now()
  );
`

/** The database's words for a conflict between transactions, and for two that wait for each other. */
const OVERTAKEN = ['40001', '40P01']
const MOST_TRIES = 30

/** The one database behind everything. It can be used at once; what is asked while it opens waits. */
export class Database implements Sql {
  constructor(private readonly pool: Promise<Pool>) {}

  async query<Row>(text: string, values?: unknown[]): Promise<{ rows: Row[] }> {
    const connection = await (await this.pool).connect()
    try {
      return await connection.query<Row>(text, values)
    } finally {
      connection.release()
    }
  }

  /** `work` runs again when the database could not bring it in order with others. */
  async transaction<T>(work: (sql: Sql) => Promise<T>): Promise<T> {
    for (let tries = 1; ; tries++) {
      try {
        return await this.attempt(work)
      } catch (error) {
        if (tries === MOST_TRIES || !OVERTAKEN.includes((error as pg.DatabaseError).code!)) throw error
        await new Promise(resolve => setTimeout(resolve, Math.random() * 20 * tries))
      }
    }
  }

  private async attempt<T>(work: (sql: Sql) => Promise<T>): Promise<T> {
    const pool = await this.pool
    const connection = await pool.connect()
    let result: T
    try {
      await connection.query(pool.flushed ? 'begin; set local synchronous_commit = off' : 'begin')
      result = await work(connection)
      await connection.query('commit')
    } catch (error) {
      // A connection that can't even do this is gone, and the transaction with it.
      await connection.query('rollback').catch(() => undefined)
      throw error
    } finally {
      connection.release()
    }
    await pool.flushed?.()
    return result
  }

  async close(): Promise<void> {
    await (await this.pool).end()
  }
}

const LONGEST_START = 60_000
const LONGEST_STATEMENT = 10_000

export async function openPool({ databaseUrl, dataFolder }: Settings, giveUp: (reason: Error) => void): Promise<Pool> {
  if (!databaseUrl) return new DatabaseThread(dataFolder, giveUp)
  const pool = new pg.Pool({
    connectionString: databaseUrl,
    connectionTimeoutMillis: LONGEST_STATEMENT,
    async onConnect(connection) {
      // A connection that breaks is replaced with the next query. The pool tells of idle ones; of the others, their query.
      connection.on('error', () => undefined)
      await connection.query(`set statement_timeout = ${LONGEST_STATEMENT}`)
    },
  })
  pool.on('error', error => console.error('The database closed a connection:', error.message))
  await awaitServer(pool)
  return pool
}

/** The database's server may have been started together with this one, and need longer. */
async function awaitServer(pool: pg.Pool): Promise<void> {
  const deadline = Date.now() + LONGEST_START
  for (let told = ''; ;) {
    try {
      return (await pool.connect()).release()
    } catch (error) {
      if (Date.now() > deadline) throw error
      const { message, code } = error as pg.DatabaseError
      const reason = message || `${code}`
      if (reason !== told) console.log(`Waiting for the database, for a minute at most: ${reason}`)
      told = reason
      await new Promise(resolve => setTimeout(resolve, 500))
    }
  }
}

export async function createTables(pool: Pool): Promise<void> {
  const connection = await pool.connect()
  try {
    for (const statement of SCHEMA.trim().split(';\n')) await connection.query(statement)
  } finally {
    connection.release()
  }
}
