import { Worker } from 'node:worker_threads'
import type { Connection, Pool } from './database'

/** A query, or without a text the wish to close. */
export interface Question {
  id: number
  text?: string
  values?: unknown[]
}

export interface Answer {
  id: number
  result?: { rows: unknown[] }
  error?: { message: string; code?: string }
}

/**
 * The embedded PostgreSQL in a thread of its own, so that nobody waits for a page while it flushes to disk. It has one
 * connection; whoever asks for it waits for their turn.
 */
export class DatabaseThread implements Pool {
  private readonly thread: Worker
  private readonly waiting = new Map<number, (answer: Answer) => void>()
  private lastId = 0
  private turn: Promise<void> = Promise.resolve()

  private constructor(folder: string) {
    this.thread = new Worker(new URL('embedded-postgres-thread.mjs', import.meta.url), { workerData: folder })
    this.thread.on('message', (answer: Answer) => {
      this.waiting.get(answer.id)!(answer)
      this.waiting.delete(answer.id)
    })
  }

  static async open(folder: string): Promise<DatabaseThread> {
    const database = new DatabaseThread(folder)
    await database.ask('select 1')
    return database
  }

  async connect(): Promise<Connection> {
    const before = this.turn
    let release!: () => void
    this.turn = new Promise(resolve => (release = resolve))
    await before
    const query = <Row>(text: string, values?: unknown[]) => this.ask(text, values) as Promise<{ rows: Row[] }>
    return { query, release }
  }

  async end(): Promise<void> {
    await this.ask()
    await this.thread.terminate()
  }

  private async ask(text?: string, values?: unknown[]): Promise<{ rows: unknown[] } | undefined> {
    const id = ++this.lastId
    const answered = new Promise<Answer>(resolve => this.waiting.set(id, resolve))
    this.thread.postMessage({ id, text, values } satisfies Question)
    const { result, error } = await answered
    if (error) throw Object.assign(new Error(error.message), { code: error.code })
    return result
  }
}
