import { databaseTime } from './database'

const AT_A_TIME = 2
/** In milliseconds: how long one request may keep the database busy without a consequence. */
const FREE = 50
/** Whoever takes longer lets the others have it for so many times as long. */
const REST = 5

/** Each client has few requests answered at a time. Its others wait, so that nobody else has to. */
export class Turns {
  private readonly queues = new Map<string, { running: number; readonly waiting: (() => void)[] }>()

  async take<T>(client: string, work: () => Promise<T>): Promise<T> {
    const queue = this.queues.get(client) ?? { running: 0, waiting: [] }
    this.queues.set(client, queue)
    if (queue.running === AT_A_TIME) await new Promise<void>(resolve => queue.waiting.push(resolve))
    else queue.running++

    const used = { milliseconds: 0 }
    const end = () => {
      const next = queue.waiting.shift()
      if (next) next()
      else if (--queue.running === 0) this.queues.delete(client)
    }
    try {
      return await databaseTime.run(used, work)
    } finally {
      if (used.milliseconds <= FREE) end()
      else setTimeout(end, (used.milliseconds - FREE) * REST)
    }
  }
}
