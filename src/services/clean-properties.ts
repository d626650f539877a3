import type { Properties } from '../platform/event-reports'
import { textOf } from '../platform/text-of'

const LONGEST_TEXT = 4000
const DEEPEST = 3

/** A person's properties in a form that can be kept for long: plain, finite, and no text without end. */
export function cleanProperties(properties: Properties): Properties {
  return cleanEntries(properties, 0)
}

function cleanEntries(properties: object, depth: number): Properties {
  const cleaned = Object.entries(properties).map(([key, value]) => [key, cleanValue(value, depth)] as const)
  return Object.fromEntries(cleaned.filter(([, value]) => value !== undefined))
}

function cleanValue(value: unknown, depth: number): unknown {
  if (value === null) return null
  switch (typeof value) {
    case 'undefined':
    case 'function':
    case 'symbol':
      return undefined
    case 'string':
      return value.slice(0, LONGEST_TEXT)
    case 'number':
      return Number.isFinite(value) ? value : String(value)
    case 'boolean':
      return value
    case 'bigint':
      return String(value)
    default:
      return cleanObject(value, depth)
  }
}

function cleanObject(value: object, depth: number): unknown {
  if (value instanceof Date) return value.toJSON()
  if (value instanceof Error) return describeError(value)
  if (Array.isArray(value)) return value.map(item => cleanValue(item, depth + 1)).filter(item => item !== undefined)
  return depth < DEEPEST ? cleanEntries(value, depth + 1) : textOf(value).slice(0, LONGEST_TEXT)
}

export function describeError(error: Error): Properties {
  return { name: error.name, message: error.message, stack: error.stack?.slice(0, LONGEST_TEXT) ?? null }
}
