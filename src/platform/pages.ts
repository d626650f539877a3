import { isNative } from './native'
import { randomId } from './random-id'

/** The open pages of this app on this device. */
export interface Pages {
  /** The name of this one. */
  readonly own: string
  /** The names of all. Nothing where nobody can tell. */
  open(): Promise<ReadonlySet<string> | undefined>
}

/** A page holds a lock of its own name, which goes with it however it ends. The phone app has one page. */
export function pagesOfDevice(): Pages {
  const own = `page ${randomId()}`
  if (isNative()) return { own, open: async () => new Set([own]) }
  // Browsers have locks for addresses with https only.
  const { locks } = navigator as Partial<Navigator>
  if (!locks) return { own, open: async () => undefined }
  // Where storage is forbidden, so are locks.
  const hold = () => void locks.request(own, () => new Promise(() => undefined)).catch(() => undefined)
  hold()
  // Who comes back with the browser's Back finds the page as he left it, but in Safari without its lock.
  globalThis.addEventListener?.('pageshow', ({ persisted }) => persisted && hold())
  return {
    own,
    open: () =>
      locks.query().then(
        ({ held = [] }) => new Set(held.map(({ name = '' }) => name)),
        () => undefined,
      ),
  }
}
