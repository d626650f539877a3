import type { Fields } from '../src/platform/documents'
import { tooMuch } from './refusal'

/** A document as it lies in the database: the short fields, which queries look at, and the others as text. */
export interface Stored {
  readonly data: string
  readonly rest: string | null
}

/** In characters of JSON. What is longer than this would be packed by the database, and unpacked for every look at it. */
const SHORT = 2000

export function pack(document: Fields, most: number): Stored {
  const whole = JSON.stringify(document)
  if (whole.length > most) throw tooMuch()
  if (whole.length <= SHORT) return { data: whole, rest: null }
  const fields = Object.entries(document)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${JSON.stringify(name)}:${JSON.stringify(value)}`)
  fields.sort((one, other) => one.length - other.length)
  let length = 0
  const short = fields.filter(field => (length += field.length + 1) < SHORT)
  return { data: `{${short.join()}}`, rest: `{${fields.slice(short.length).join()}}` }
}

export function unpack({ data, rest }: Stored): string {
  if (!rest) return data
  return data === '{}' ? rest : `${data.slice(0, -1)},${rest.slice(1)}`
}
