import { deviceStorage } from './device-storage'

/** One device key with its type: what is stored and what it means when it is missing or unreadable. */
export interface Setting<T> {
  readonly key: string
  read(): T
  write(value: T): void
  clear(): void
}

/** `parse` answers undefined for a text that it can't use; the default then holds. */
export function setting<T>(
  key: string,
  fallback: T,
  parse: (text: string) => T | undefined,
  format: (value: T) => string = String,
): Setting<T> {
  return {
    key,
    read() {
      const text = deviceStorage.get(key)
      return text === null ? fallback : (parse(text) ?? fallback)
    },
    write: value => deviceStorage.set(key, format(value)),
    clear: () => deviceStorage.remove(key),
  }
}

/** A list or record. Text that isn't JSON counts as unreadable. */
export function jsonSetting<T>(key: string, fallback: T, parse: (value: unknown) => T | undefined): Setting<T> {
  const parseText = (text: string) => {
    try {
      return parse(JSON.parse(text))
    } catch {
      return undefined
    }
  }
  return setting(key, fallback, parseText, JSON.stringify)
}

/** Any text; empty while there is none. */
export const textSetting = (key: string): Setting<string> => setting(key, '', text => text)

export const yesOrNo = (key: string, fallback = false): Setting<boolean> =>
  setting(
    key,
    fallback,
    text => text === 'yes',
    on => (on ? 'yes' : 'no'),
  )

export const numberSetting = (key: string): Setting<number | undefined> =>
  setting(key, undefined, text => {
    const number = parseInt(text, 10)
    return Number.isNaN(number) ? undefined : number
  })

export const dateSetting = (key: string): Setting<Date | undefined> =>
  setting(
    key,
    undefined,
    text => (Number.isNaN(Date.parse(text)) ? undefined : new Date(text)),
    date => date?.toUTCString() ?? '',
  )

/** A choice from fixed options; anything else stored counts as the default. */
export function choice<T extends string>(key: string, options: readonly T[], fallback: T): Setting<T> {
  return setting<T>(key, fallback, text => options.find(option => option === text))
}
