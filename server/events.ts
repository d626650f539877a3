import type { Database } from './database'
import { invalid } from './refusal'

interface Report {
  readonly service: string
  readonly name: string
  readonly properties: object
  /** Milliseconds since 1970, by the device's clock. */
  readonly time: number
}

const MOST = 200

const isReport = (value: Partial<Report> | null): value is Report =>
  typeof value?.service === 'string' &&
  typeof value.name === 'string' &&
  typeof value.properties === 'object' &&
  Number.isFinite(value.time)

/** Keeps what the app reports about its use. Nobody reads it but the operator, in the database. */
export async function keepEvents(database: Database, body: unknown): Promise<void> {
  const events = (body as { events?: unknown } | null)?.events
  if (!Array.isArray(events) || events.length > MOST || !events.every(isReport)) throw invalid('These are no events.')
  await database.query(
    `insert into events (service, name, properties, time)
     select service, name, coalesce(properties, '{}'), to_timestamp(time / 1000)
     from jsonb_to_recordset($1::jsonb) as event (service text, name text, properties jsonb, time float8)`,
    [JSON.stringify(events)],
  )
}
