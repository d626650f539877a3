import type { Fields, Write } from '../src/platform/documents'
import { invalid } from './refusal'

const isMap = (value: unknown): value is Fields => typeof value === 'object' && value !== null && !Array.isArray(value)

function storable(text: string): string {
  if (text.includes('\0')) throw invalid('There is something in this that can not be stored.')
  // A text that was cut inside an emoji ends in half a character, which the database can't hold.
  return text.replace(/\p{Surrogate}/gu, '\ufffd')
}

/**
 * What is stored is plain JSON, in which a date is a map with the one key "$date". This works out what comes in place
 * of `before`: counters are added up, the server's time is filled in, and with `merging` the maps on both sides become
 * one.
 */
function settle(value: unknown, before: unknown, merging: boolean, now: Date): unknown {
  const inside = (item: unknown, old: unknown) => settle(item, old, merging, now)
  if (Array.isArray(value)) return value.map(item => inside(item, undefined))
  if (typeof value === 'string') return storable(value)
  if (!isMap(value)) return value
  if (typeof value['$increment'] === 'number') return (typeof before === 'number' ? before : 0) + value['$increment']
  if (value['$now'] === true) return { $date: now.getTime() }
  if (typeof value['$date'] === 'number') return { $date: value['$date'] }
  const old = isMap(before) ? before : {}
  const entries = Object.entries(value).map(([key, item]) => {
    if (key.startsWith('$')) throw invalid(`"${key}" can't be a field's name.`)
    return [storable(key), inside(item, old[key])]
  })
  const fields = Object.fromEntries(entries)
  return merging && !('$date' in old) ? { ...old, ...fields } : fields
}

/** The document after a write, or null when there is none any more. */
export function written(write: Write, before: Fields | null, now: Date): Fields | null {
  switch (write.kind) {
    case 'delete':
      return null
    case 'set':
      return settle(write.data, undefined, false, now) as Fields
    case 'merge':
      return settle(write.data, before ?? {}, true, now) as Fields
    case 'update':
      return { ...before, ...(settle(write.data, before, false, now) as Fields) }
  }
}
