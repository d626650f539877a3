import { Duplex } from 'node:stream'
import { Worker } from 'node:worker_threads'
import pg from 'pg'
import { databaseTime, endsLimit, LONGEST_STATEMENT, type Connection, type Pool } from './database'
import type { Answer } from './embedded-postgres-thread'
import { Prepared } from './prepared'

/** In seconds. A thread that can't write to the disk may say nothing any more. */
const LONGEST_SILENCE = 60
const HOUSEKEEPING = 10_000
/** In bytes: how much the database's log may hold that isn't in its tables yet. */
const LONGEST_LOG = 50_000_000

/**
 * The embedded PostgreSQL in a thread of its own, so that nobody waits for a page while it flushes to disk. It has one
 * connection and answers in order, so the next may speak as soon as the one before has said all.
 */
export class DatabaseThread implements Pool {
  private readonly thread: Worker
  private readonly pool: pg.Pool
  private readonly prepared = new Prepared()
  private readonly asked: ((answer: Answer) => void)[] = []
  private lastFlush?: Promise<void>
  private nextFlush?: Promise<void>
  private silence = 0
  /** To open a database that was killed can take long. */
  private patience = Infinity
  private readonly clock: NodeJS.Timeout
  private readonly housekeeping: NodeJS.Timeout

  constructor(
    folder: string,
    private readonly giveUp: (reason: Error) => void,
  ) {
    this.thread = new Worker(new URL('embedded-postgres-thread.mjs', import.meta.url), { workerData: folder })
    this.thread.on('error', giveUp)
    this.thread.on('message', answer => {
      this.silence = 0
      this.asked.shift()!(answer)
    })
    const line = () => openLine(words => this.ask(words))
    this.pool = new pg.Pool({ max: 1, idleTimeoutMillis: 0, stream: line, user: 'postgres', pipeline: true })
    // Second by second: a process that was frozen has not waited.
    this.clock = setInterval(() => this.listen(), 1000)
    this.housekeeping = setInterval(() => void this.tidy(), HOUSEKEEPING)
  }

  async connect(): Promise<Connection> {
    const client = await this.pool.connect()
    this.patience = LONGEST_SILENCE
    return {
      query: <Row>(text: string, values?: unknown[]) => {
        if (endsLimit(text)) this.patience = Infinity
        return client
          .query<Row & pg.QueryResultRow>(this.prepared.statement(text, values))
          .catch((error: pg.DatabaseError) => {
            // It could not write its log of changes. From here on it only keeps people waiting.
            if (error.severity === 'PANIC') this.giveUp(error)
            throw error
          })
      },
      release: () => client.release(),
    }
  }

  /** Those who ask while others wait share one flush. */
  flushed(): Promise<void> {
    return (this.nextFlush ??= this.lastFlush = this.flush(this.lastFlush))
  }

  async end(): Promise<void> {
    clearInterval(this.housekeeping)
    clearInterval(this.clock)
    // The last words are answered first.
    await this.flushed().catch(nothing)
    await this.pool.end()
    await this.ask('close')
    await this.thread.terminate()
  }

  private async flush(before?: Promise<void>): Promise<void> {
    await before?.catch(nothing)
    const connection = await this.connect()
    this.nextFlush = undefined
    const answer = connection.query(`select pg_logical_emit_message(false, '', '', true)`)
    connection.release()
    await answer
  }

  /** A server does this by itself. Without it the log of changes would grow for ever, and so would the tables. */
  private async tidy(): Promise<void> {
    const connection = await this.connect()
    try {
      await connection.query('set statement_timeout = 0')
      const { rows } = await connection.query<{ isLong: boolean }>(
        `select pg_current_wal_lsn() - redo_lsn > ${LONGEST_LOG} as "isLong" from pg_control_checkpoint()`,
      )
      if (!rows[0].isLong) return
      await connection.query('vacuum')
      await connection.query('checkpoint')
    } catch (error) {
      console.error('The database could not be tidied:', (error as Error).message)
    } finally {
      await connection.query(`set statement_timeout = ${LONGEST_STATEMENT}`).finally(connection.release)
    }
  }

  private ask(speeches: readonly Uint8Array[] | 'close'): Promise<Answer> {
    this.thread.postMessage(speeches)
    return new Promise(resolve => this.asked.push(resolve))
  }

  private listen(): void {
    this.silence = this.asked.length > 0 ? this.silence + 1 : 0
    if (this.silence > this.patience) {
      this.giveUp(new Error('The database has not answered for a minute. Is the disk full?'))
    }
  }
}

const nothing = () => undefined

/** What somebody says to the database at one moment, and how long it has worked for him. */
interface Speech {
  readonly words: Buffer[]
  readonly time?: { milliseconds: number }
}

/** What the client of PostgreSQL takes for a socket. All that is said at one moment travels together. */
function openLine(ask: (speeches: readonly Uint8Array[]) => Promise<Answer>): Duplex {
  let speeches: Speech[] = []
  const send = async () => {
    const said = speeches
    speeches = []
    const { words, times } = await ask(said.map(({ words }) => Buffer.concat(words)))
    said.forEach(({ time }, n) => time && (time.milliseconds += times[n]))
    if (words.length > 0) line.push(words)
  }
  const line = new Duplex({
    read: nothing,
    write(words, _, done) {
      const time = databaseTime.getStore()
      if (speeches.length === 0) process.nextTick(() => void send())
      const last = speeches.at(-1)
      if (last && last.time === time) last.words.push(words)
      else speeches.push({ words: [words], time })
      done()
    },
    final(done) {
      line.push(null)
      done()
    },
  })
  const connect = () => void process.nextTick(() => line.emit('connect'))
  return Object.assign(line, { connect, setNoDelay: nothing, ref: nothing, unref: nothing })
}
