import { parentPort, workerData } from 'node:worker_threads'
import { openEmbeddedPostgres } from './embedded-postgres'

// The other end of the `DatabaseThread`.
const port = parentPort!
const embedded = openEmbeddedPostgres(workerData)

port.on('message', async (words: Uint8Array | 'close') => {
  const { postgres, close } = await embedded
  port.postMessage(words === 'close' ? await close() : await postgres.execProtocolRaw(words))
})
