/** Key-value storage of the browser. Values are texts; a missing key gives null. */
export interface DeviceStorage {
  get(key: string): string | null
  /** Answers whether the value will outlast this page. */
  set(key: string, value: string): boolean
  remove(key: string): void
  keys(): string[]
}

/** It can be full or forbidden. The app then goes on with what it didn't take, until its page closes. */
function storageIn(browser: () => Storage): DeviceStorage {
  const inMemory = new Map<string, string>()

  function unlessForbidden<T>(look: (storage: Storage) => T, otherwise: T): T {
    try {
      return look(browser())
    } catch {
      return otherwise
    }
  }

  return {
    get: key => inMemory.get(key) ?? unlessForbidden(storage => storage.getItem(key), null),
    set(key, value) {
      try {
        browser().setItem(key, value)
        inMemory.delete(key)
        return true
      } catch (error) {
        console.warn('[DeviceStorage] Could not store', key, error)
        inMemory.set(key, value)
        return false
      }
    },
    remove(key) {
      inMemory.delete(key)
      unlessForbidden(storage => storage.removeItem(key), undefined)
    },
    keys() {
      const stored = (storage: Storage) => Array.from({ length: storage.length }, (_, n) => storage.key(n)!)
      return [...new Set([...unlessForbidden(stored, []), ...inMemory.keys()])]
    },
  }
}

/** Lasts. */
export const deviceStorage = storageIn(() => localStorage)

/** Goes when the tab is closed. */
export const tabStorage = storageIn(() => sessionStorage)
