import { AsyncLocalStorage } from 'node:async_hooks'
import type { DatabaseError } from 'pg'

export interface Sql {
  query<Row = Record<string, unknown>>(text: string, values?: unknown[]): Promise<{ rows: Row[] }>
}

export interface Connection extends Sql {
  /** The last word is said, though maybe not answered. */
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

/** Whoever has no limit for the database's work has none for its silence. */
export const endsLimit = (statement: string) => statement.includes('statement_timeout = 0')

/** The database's words for a conflict between transactions, and for two that wait for each other. */
const OVERTAKEN = ['40001', '40P01']
const MOST_TRIES = 30

/** What the work for whoever runs inside of it has taken: most of it is the database's. */
export const databaseTime = new AsyncLocalStorage<{ milliseconds: number }>()

/** The one database behind everything. It can be used at once; what is asked while it opens waits. */
export class Database implements Sql {
  constructor(private pool: Promise<Pool>) {}

  async query<Row>(text: string, values?: unknown[]): Promise<{ rows: Row[] }> {
    const connection = await (await this.pool).connect()
    const answer = connection.query<Row>(text, values)
    connection.release()
    return answer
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
    const connection = await pool.connect()
    // Nothing here waits for its answer before the next is said: the way to the database takes longer than its work.
    const answers: Promise<unknown>[] = []
    const query = <Row>(text: string, values?: unknown[]) => {
      const answer = connection.query<Row>(text, values)
      answer.catch(() => undefined)
      answers.push(answer)
      return answer
    }
    let result: T
    try {
      void query(pool.flushed ? 'begin; set local synchronous_commit = off' : 'begin')
      result = await work({ query })
      // Where something has failed, this takes it all back.
      void query('commit')
    } catch (error) {
      void query('rollback')
      throw error
    } finally {
      connection.release()
    }
    await Promise.all(answers)
    await (await this.pool).flushed?.()
    return result
  }

  /** For the end of the process. Whoever asks later gets no answer, as there is nobody left to hear it. */
  async close(): Promise<void> {
    const pool = await this.pool
    this.pool = new Promise(() => undefined)
    await pool.end()
  }
}
