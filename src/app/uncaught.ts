import type { Properties } from '../platform/event-reports'
import { textOf } from '../platform/text-of'

const LONGEST = 4000

/** What was thrown or rejected, in the words of a report. Anything can be thrown. */
interface Uncaught extends Properties {
  name: string
  message: string
  stack: string | undefined
}

export function describeUncaught(value: unknown, withoutMessage: string): Uncaught {
  if (value instanceof Error) {
    return { name: value.name, message: value.message || withoutMessage, stack: value.stack?.slice(0, LONGEST) }
  }
  const message = typeof value === 'string' ? value : textOf(value).slice(0, LONGEST)
  return { name: 'Error', message, stack: undefined }
}

export function toError(value: unknown, { name, message }: Uncaught): Error {
  return value instanceof Error ? value : Object.assign(new Error(message), { name })
}

/** A browser hides the errors of scripts from elsewhere behind these two words. */
export function isOpaqueScriptError(message: string): boolean {
  return /^\s*script error\.?\s*$/i.test(message)
}

/** Browsers lose this connection in the background and make it anew by themselves. */
export function isLostDatabaseConnection(message: string): boolean {
  return message.toLowerCase().includes('connection to indexed database server lost')
}
