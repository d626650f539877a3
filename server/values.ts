import type { Fields, Write } from '../src/platform/documents'
import { invalid } from './refusal'

/** A document, or a map in it, that a commit works on. */
type Content = Record<string, unknown>

const isMap = (value: unknown): value is Fields => typeof value === 'object' && value !== null && !Array.isArray(value)

const unfit = () => invalid('There is something in this that can not be stored.')

/** The database writes a number out: 1e308 would come back with 309 digits, and a megabyte of them as a hundred. */
function storableNumber(number: number): number {
  if (Math.abs(number) >= 1e21) throw unfit()
  return Math.abs(number) < 1e-21 ? 0 : number
}

function storable(text: string): string {
  if (text.includes('\0')) throw unfit()
  // A text that was cut inside an emoji ends in half a character, which the database can't hold.
  return text.replace(/\p{Surrogate}/gu, '\ufffd')
}

/**
 * What is stored is plain JSON, in which a date is a map with the one key "$date". This works out what comes in place
 * of `before`: counters are added up, the server's time is filled in, and with `merging` the maps on both sides become
 * one.
 */
function settle(value: unknown, before: unknown, merging: boolean, now: Date): unknown {
  if (Array.isArray(value)) return value.map(item => settle(item, undefined, merging, now))
  if (typeof value === 'string') return storable(value)
  if (typeof value === 'number') return storableNumber(value)
  if (!isMap(value)) return value
  const { $increment, $now, $date } = value
  if (typeof $increment === 'number') return storableNumber((typeof before === 'number' ? before : 0) + $increment)
  if ($now === true) return { $date: now.getTime() }
  if (typeof $date === 'number') return { $date: storableNumber($date) }
  const old = isMap(before) ? before : {}
  return settleFields(value, old, merging && !('$date' in old) ? old : {}, merging, now)
}

function settleFields(fields: Fields, old: Fields, into: Content, merging: boolean, now: Date): Content {
  for (const [key, value] of Object.entries(fields)) {
    if (key.startsWith('$')) throw invalid(`"${key}" can't be a field's name.`)
    into[storable(key)] = settle(value, Object.hasOwn(old, key) ? old[key] : undefined, merging, now)
  }
  return into
}

/**
 * The document after a write, or null when there is none any more. It is `before` that changes: a commit may hold
 * hundreds of small writes to one large document, and a copy for each would take a minute.
 */
export function written(write: Write, before: Content | null, now: Date): Content | null {
  if (write.kind === 'delete') return null
  const document = (write.kind !== 'set' && before) || {}
  return settleFields(write.data, document, document, write.kind === 'merge', now)
}
