import { parentPort, workerData } from 'node:worker_threads'
import { openEmbeddedPostgres } from './embedded-postgres'

// The other end of the `DatabaseThread`.
const port = parentPort!
const embedded = openEmbeddedPostgres(workerData)

async function answer(words: Uint8Array | 'close'): Promise<void> {
  const { postgres, close } = await embedded
  port.postMessage(words === 'close' ? await close() : await postgres.execProtocolRaw(words))
}

port.on('message', words => void answer(words))
