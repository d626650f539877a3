import { EventEmitter } from 'node:events'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DatabaseThread } from './database-thread'

/** A thread that lets everybody in and then says no word more. */
class SilentThread extends EventEmitter {
  private asked = 0

  postMessage(): void {
    if (++this.asked > 1) return
    const welcome = Buffer.from([...letter('R', 0, 0, 0, 0), ...letter('Z', 'I'.charCodeAt(0))])
    setImmediate(() => this.emit('message', { words: welcome, times: [0] }))
  }
}

/** As the database writes it: what it is about, its length, its content. */
const letter = (about: string, ...content: number[]) => [about.charCodeAt(0), 0, 0, 0, content.length + 4, ...content]

vi.mock('node:worker_threads', () => ({
  Worker: function () {
    return new SilentThread()
  },
}))

beforeEach(() => void vi.useFakeTimers({ toFake: ['setInterval'] }))
afterEach(() => void vi.useRealTimers())

test.each([
  ['select 1', 1],
  ['set statement_timeout = 0', 0],
])('after a minute without an answer to "%s", the server has given up %i times', async (statement, times) => {
  const giveUp = vi.fn()
  const thread = new DatabaseThread('', giveUp)
  const connection = await thread.connect()
  void connection.query(statement)
  // It goes out with the next turn.
  await new Promise(resolve => setImmediate(resolve))
  vi.advanceTimersByTime(59_000)
  expect(giveUp).not.toHaveBeenCalled()
  vi.advanceTimersByTime(2000)
  expect(giveUp).toHaveBeenCalledTimes(times)
})
