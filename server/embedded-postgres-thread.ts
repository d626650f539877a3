import { parentPort, workerData } from 'node:worker_threads'
import { openEmbeddedPostgres } from './embedded-postgres'

/** To what several have said at one moment: all answers, and how many milliseconds each took. */
export interface Answer {
  readonly words: Uint8Array
  readonly times: readonly number[]
}

// The other end of the `DatabaseThread`.
const port = parentPort!
const embedded = openEmbeddedPostgres(workerData)

async function answer(speeches: readonly Uint8Array[] | 'close'): Promise<Answer> {
  const { postgres, close } = await embedded
  const parts: Uint8Array[] = []
  // Each part lies where the next one will, so it is copied. (`execProtocolRaw` keeps every answer in memory for ever.)
  const onRawData = (part: Uint8Array) => void parts.push(part.slice())
  const times: number[] = []
  if (speeches === 'close') await close()
  else {
    for (const speech of speeches) {
      const start = performance.now()
      await postgres.execProtocolRawStream(speech, { onRawData })
      times.push(performance.now() - start)
    }
  }
  return { words: Buffer.concat(parts), times }
}

port.on('message', speeches => void answer(speeches).then(answer => port.postMessage(answer)))
