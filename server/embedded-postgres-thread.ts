import { parentPort, workerData } from 'node:worker_threads'
import { openEmbeddedPostgres } from './embedded-postgres'

// The other end of the `DatabaseThread`.
const port = parentPort!
const embedded = openEmbeddedPostgres(workerData)

async function answer(words: Uint8Array | 'close'): Promise<void> {
  const { postgres, close } = await embedded
  if (words === 'close') return port.postMessage(await close())
  const parts: Uint8Array[] = []
  // Each part lies where the next one will, so it is copied. (`execProtocolRaw` keeps every answer in memory for ever.)
  await postgres.execProtocolRawStream(words, { onRawData: part => void parts.push(part.slice()) })
  port.postMessage(Buffer.concat(parts))
}

port.on('message', words => void answer(words))
