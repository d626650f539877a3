import type { Database } from './database'
import { mentionsIn } from './mentions'
import { invalid } from './refusal'

interface Report {
  readonly service: string
  readonly name: string
  readonly properties: object
  /** Milliseconds since 1970, by the device's clock. */
  readonly time: number
}

const MOST = 200
/** In characters of JSON. A larger one is dropped, and the others are kept. */
const LARGEST = 20_000

const isReport = (value: Partial<Report> | null): value is Report =>
  typeof value?.service === 'string' &&
  typeof value.name === 'string' &&
  typeof value.properties === 'object' &&
  Number.isFinite(value.time)

/** What the database can't hold: zeros, and the half characters of a text that was cut inside an emoji. */
const UNFIT = /\\(?:u(0000|d[89a-f]..)|u....|.)/g

/** Keeps what the app reports about its use. Nobody reads it but the operator, in the database. */
export async function keepEvents(database: Database, body: unknown): Promise<void> {
  const events = (body as { events?: unknown } | null)?.events
  if (!Array.isArray(events) || events.length > MOST || !events.every(isReport)) throw invalid('These are no events.')
  const rows = events
    .filter(event => JSON.stringify(event).length <= LARGEST)
    .map(event => ({ ...event, mentions: mentionsIn(JSON.stringify(event.properties)).join(' ') }))
  await database.query(
    `insert into events (service, name, properties, mentions, time)
     select service, name, coalesce(properties, '{}'), string_to_array(mentions, ' '), to_timestamp(time / 1000)
     from jsonb_to_recordset($1::jsonb)
       as event (service text, name text, properties jsonb, mentions text, time float8)`,
    [JSON.stringify(rows).replace(UNFIT, (escape, unfit) => (unfit ? '\ufffd' : escape))],
  )
}
