import { parentPort, workerData } from 'node:worker_threads'
import type { Wish } from './database-thread'
import { openEmbeddedPostgres } from './embedded-postgres'

// The other end of the `DatabaseThread`.
const port = parentPort!
const embedded = openEmbeddedPostgres(workerData)

port.on('message', async (wish: Wish) => {
  const { postgres, answer, close } = await embedded
  if (wish === 'close') port.postMessage(await close())
  else if (typeof wish === 'string') port.postMessage(await postgres.exec(wish))
  else port.postMessage(await answer(wish))
})
