import { AsyncLocalStorage } from 'node:async_hooks'
import type { DatabaseError } from 'pg'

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

/** In milliseconds. */
export const LONGEST_STATEMENT = 5000

/** The database's words for a conflict between transactions, and for two that wait for each other. */
const OVERTAKEN = ['40001', '40P01']
const MOST_TRIES = 30

/** How long the database has worked for whoever runs inside of it. */
export const databaseTime = new AsyncLocalStorage<{ milliseconds: number }>()

/** The one database behind everything. It can be used at once; what is asked while it opens waits. */
export class Database implements Sql {
  constructor(private readonly pool: Promise<Pool>) {}

  async query<Row>(text: string, values?: unknown[]): Promise<{ rows: Row[] }> {
    return this.hold(await this.pool, connection => connection.query<Row>(text, values))
  }

  /**
   * `work` need not wait for a statement whose answer it doesn't use. It runs again when the database could not bring it
   * in order with others.
   */
  async transaction<T>(work: (sql: Sql) => Promise<T>): Promise<T> {
    for (let tries = 1; ; tries++) {
      try {
        return await this.attempt(work)
      } catch (error) {
        if (tries === MOST_TRIES || !OVERTAKEN.includes((error as DatabaseError).code!)) throw error
        await new Promise(resolve => setTimeout(resolve, Math.random() * 20 * tries))
      }
    }
  }

  private async attempt<T>(work: (sql: Sql) => Promise<T>): Promise<T> {
    const pool = await this.pool
    const result = await this.hold(pool, async connection => {
      // Nothing here waits for its answer before the next is said: the way to the database takes longer than its work.
      const underWay: Promise<unknown>[] = []
      const query = <Row>(text: string, values?: unknown[]) => {
        const answer = connection.query<Row>(text, values)
        underWay.push(answer)
        return answer
      }
      try {
        query(pool.flushed ? 'begin; set local synchronous_commit = off' : 'begin').catch(() => undefined)
        const result = await work({ query })
        void query('commit')
        await Promise.all(underWay)
        return result
      } catch (error) {
        // A connection that can't even do this is gone, and the transaction with it.
        await connection.query('rollback').catch(() => undefined)
        throw error
      }
    })
    await pool.flushed?.()
    return result
  }

  private async hold<T>(pool: Pool, work: (connection: Connection) => Promise<T>): Promise<T> {
    const connection = await pool.connect()
    const start = performance.now()
    try {
      return await work(connection)
    } finally {
      connection.release()
      const used = databaseTime.getStore()
      if (used) used.milliseconds += performance.now() - start
    }
  }

  async close(): Promise<void> {
    await (await this.pool).end()
  }
}
