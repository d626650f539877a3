import type { Socket } from 'node:net'
import pg from 'pg'
import { databaseTime, endsLimit, LONGEST_STATEMENT, type Connection, type Pool } from './database'
import { Prepared } from './prepared'

const LONGEST_START = 60_000
/** In milliseconds. If the way to the database is cut, nobody tells, and its connections would wait for a quarter of an hour. */
const LONGEST_SILENCE = 60_000
/**
 * In milliseconds: so much of a wait counts against whoever asked. It is never known whether the database worked for him
 * or stood still, so he rests for a second at most.
 */
const MOST_COUNTED = 250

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
      const stream = streamOf(connection)
      stream.on('timeout', () => stream.destroy(new Error('The database has not answered for a minute.')))
      await connection.query(`set statement_timeout = ${LONGEST_STATEMENT}`)
    },
  })
  pool.on('error', error => console.error('The database closed a connection:', error.message))

  const prepared = new Prepared()
  const deadline = Date.now() + LONGEST_START
  let told = ''
  for (;;) {
    try {
      const connection = await pool.connect()
      connection.release()
      return { connect: () => connect(pool, prepared), end: () => pool.end() }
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

const streamOf = (client: pg.ClientBase) => (client as unknown as { connection: { stream: Socket } }).connection.stream

/** Whoever comes next gets another connection, or this one when it has answered. */
async function connect(pool: pg.Pool, prepared: Prepared): Promise<Connection> {
  const client = await pool.connect()
  const stream = streamOf(client)
  stream.setTimeout(LONGEST_SILENCE)
  const time = databaseTime.getStore()
  let since = performance.now()
  let last: Promise<unknown> | undefined
  const answered = () => {
    const now = performance.now()
    if (time) time.milliseconds += Math.min(now - since, MOST_COUNTED)
    since = now
  }
  return {
    query: <Row>(text: string, values?: unknown[]) => {
      if (endsLimit(text)) stream.setTimeout(0)
      // All that is said at one moment travels together.
      if (stream.writableCorked === 0) {
        stream.cork()
        process.nextTick(() => stream.uncork())
      }
      const answer = client.query<Row & pg.QueryResultRow>(prepared.statement(text, values)).finally(answered)
      last = answer
      return answer
    },
    release: () => void Promise.allSettled([last]).then(() => client.release()),
  }
}
