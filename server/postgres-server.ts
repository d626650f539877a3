import pg from 'pg'
import { LONGEST_STATEMENT, type Pool } from './database'

const LONGEST_START = 60_000

/** A PostgreSQL server of the operator's. It may have been started together with this one, and need longer. */
export async function openPostgresServer(connectionString: string): Promise<Pool> {
  const pool = new pg.Pool({
    connectionString,
    pipeline: true,
    connectionTimeoutMillis: 10_000,
    // eslint-disable-next-line @typescript-eslint/no-misused-promises -- The pool waits for it. Its types don't say so.
    async onConnect(connection) {
      // A connection that breaks is replaced with the next query. The pool tells of idle ones; of the others, their query.
      connection.on('error', () => undefined)
      await connection.query(`set statement_timeout = ${LONGEST_STATEMENT}`)
    },
  })
  pool.on('error', error => console.error('The database closed a connection:', error.message))

  const deadline = Date.now() + LONGEST_START
  let told = ''
  for (;;) {
    try {
      const connection = await pool.connect()
      connection.release()
      return pool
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
