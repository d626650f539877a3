import { Duplex } from 'node:stream'
import { Worker } from 'node:worker_threads'
import pg from 'pg'
import type { Connection, Pool } from './database'

const MINUTE = 60_000

/** In bytes: how much the database's log may hold that isn't in its tables yet. */
const LONGEST_LOG = 50_000_000
/** In bytes of the log: after so many, the room of what was replaced or deleted is used again. */
const CLEANING = 200_000_000

/** How many statements stay prepared. Planning one takes longer than running it. */
const MOST_PREPARED = 200

/**
 * The embedded PostgreSQL in a thread of its own, so that nobody waits for a page while it flushes to disk. It has one
 * connection; whoever asks for it waits for their turn.
 */
export class DatabaseThread implements Pool {
  private readonly thread: Worker
  private readonly pool: pg.Pool
  private readonly prepared = new Map<string, string>()
  private readonly asked: ((answer: Uint8Array) => void)[] = []
  private flush?: Promise<void>
  private readonly housekeeping: NodeJS.Timeout
  private cleaned = 0

  constructor(
    folder: string,
    private readonly giveUp: (reason: Error) => void,
  ) {
    this.thread = new Worker(new URL('embedded-postgres-thread.mjs', import.meta.url), { workerData: folder })
    this.thread.on('error', giveUp)
    this.thread.on('message', answer => this.asked.shift()!(answer))
    const line = () => openLine(words => this.ask(words))
    this.pool = new pg.Pool({ max: 1, idleTimeoutMillis: 0, stream: line, user: 'postgres', pipeline: true })
    this.housekeeping = setInterval(() => void this.tidy(), MINUTE / 6)
  }

  async connect(): Promise<Connection> {
    const client = await this.pool.connect()
    return {
      query: <Row>(text: string, values?: unknown[]) =>
        client
          .query<Row & pg.QueryResultRow>({ text, values, name: values && this.nameOf(text) })
          .catch((error: pg.DatabaseError) => {
            // It could not write its log of changes. From here on it only keeps people waiting.
            if (error.severity === 'PANIC') this.giveUp(error)
            throw error
          }),
      release: () => client.release(),
    }
  }

  /** Those who ask while others wait for their turn share one flush. */
  flushed(): Promise<void> {
    return (this.flush ??= this.startFlush())
  }

  async end(): Promise<void> {
    clearInterval(this.housekeeping)
    await this.pool.end()
    await this.ask('close')
    await this.thread.terminate()
  }

  private async startFlush(): Promise<void> {
    const connection = await this.connect()
    this.flush = undefined
    await connection.query(`select pg_logical_emit_message(false, '', '', true)`).finally(connection.release)
  }

  private nameOf(text: string): string | undefined {
    const name = this.prepared.get(text)
    if (name || this.prepared.size === MOST_PREPARED) return name
    this.prepared.set(text, `statement ${this.prepared.size}`)
    return this.prepared.get(text)
  }

  /** A server does this by itself. Without it the log of changes would grow for ever, and so would the tables. */
  private async tidy(): Promise<void> {
    const connection = await this.connect()
    try {
      await connection.query('set statement_timeout = 0')
      const { rows } = await connection.query<{ log: string; written: string }>(
        `select pg_current_wal_lsn() - redo_lsn as log, pg_current_wal_lsn() - '0/0' as written
         from pg_control_checkpoint()`,
      )
      const [{ log, written }] = rows
      if (Number(log) > LONGEST_LOG) await connection.query('checkpoint')
      if (Number(written) < this.cleaned + CLEANING) return
      await connection.query('vacuum')
      this.cleaned = Number(written)
    } catch (error) {
      console.error('The database could not be tidied:', (error as Error).message)
    } finally {
      await connection.query('reset statement_timeout').finally(connection.release)
    }
  }

  /** A thread that can't write to the disk may say nothing any more. */
  private ask(words: Uint8Array | 'close'): Promise<Uint8Array> {
    const silence = new Error('The database has not answered for a minute. Is the disk full?')
    const patience = setTimeout(() => this.giveUp(silence), MINUTE)
    this.thread.postMessage(words)
    return new Promise(resolve =>
      this.asked.push(answer => {
        clearTimeout(patience)
        resolve(answer)
      }),
    )
  }
}

const nothing = () => undefined

/** What the client of PostgreSQL takes for a socket. All that it says at one moment travels together. */
function openLine(ask: (words: Uint8Array) => Promise<Uint8Array>): Duplex {
  let words: Buffer[] = []
  const send = () => {
    const asked = ask(Buffer.concat(words))
    words = []
    void asked.then(answer => answer.length > 0 && line.push(answer))
  }
  const line = new Duplex({
    read: nothing,
    write(more, _, done) {
      if (words.push(more) === 1) process.nextTick(send)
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
