const AT_A_TIME = 4

/** Each client has a few requests answered at a time. Its others wait, and nobody else does. */
export class Turns {
  private readonly queues = new Map<string, { running: number; readonly waiting: (() => void)[] }>()

  async take<T>(client: string, work: () => Promise<T>): Promise<T> {
    const queue = this.queues.get(client) ?? { running: 0, waiting: [] }
    this.queues.set(client, queue)
    if (queue.running === AT_A_TIME) await new Promise<void>(resolve => queue.waiting.push(resolve))
    else queue.running++
    try {
      return await work()
    } finally {
      const next = queue.waiting.shift()
      if (next) next()
      else if (--queue.running === 0) this.queues.delete(client)
    }
  }
}
