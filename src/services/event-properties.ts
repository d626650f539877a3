import type { Properties } from '../platform/event-reports'

/** What has no value is not sent. False, 0 and empty texts are values. */
export function buildProperties(properties: Properties): Properties {
  return Object.fromEntries(Object.entries(properties).filter(([, value]) => value !== null && value !== undefined))
}

/** A label as an event carries it: "Beginner Bronze" is "beginner_bronze". Null when nothing is left of it. */
export function toSnakeCase(text: string | null | undefined): string | null {
  const words = text?.match(/[a-z0-9]+/gi)
  return words ? words.join('_').toLowerCase() : null
}

export function createEventId(prefix: string): string {
  return `${prefix}_${Date.now().toString(36)}_${Math.random().toString(36).slice(2, 8)}`
}
