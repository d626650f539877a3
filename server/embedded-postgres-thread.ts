import { parentPort, workerData } from 'node:worker_threads'
import type { Answer, Question } from './database-thread'
import { openEmbeddedPostgres } from './embedded-postgres'

// The other end of the `DatabaseThread`.
const port = parentPort!
const postgres = openEmbeddedPostgres(workerData)

port.on('message', async ({ id, text, values }: Question) => {
  const answer: Answer = { id }
  try {
    const { query, close } = await postgres
    if (text === undefined) await close()
    else answer.result = await query(text, values)
  } catch (error) {
    // Of an error, only its message and stack would arrive.
    const { message, code } = error as Error & { code?: string }
    answer.error = { message, code }
  }
  port.postMessage(answer)
})
