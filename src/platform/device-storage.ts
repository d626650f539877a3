/** The device's key-value storage. Values are texts; a missing key gives null. */
export interface DeviceStorage {
  get(key: string): string | null
  /** Answers whether the value will outlast this page. */
  set(key: string, value: string): boolean
  remove(key: string): void
  keys(): string[]
}

/** What the browser didn't take: its storage can be full or forbidden. The app goes on with it until its page closes. */
const inMemory = new Map<string, string>()

export const deviceStorage: DeviceStorage = {
  get(key) {
    return inMemory.get(key) ?? unlessForbidden(() => localStorage.getItem(key), null)
  },
  set(key, value) {
    try {
      localStorage.setItem(key, value)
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
    unlessForbidden(() => localStorage.removeItem(key), undefined)
  },
  keys() {
    const stored = () => Array.from({ length: localStorage.length }, (_, n) => localStorage.key(n)!)
    return [...new Set([...unlessForbidden(stored, []), ...inMemory.keys()])]
  },
}

function unlessForbidden<T>(look: () => T, otherwise: T): T {
  try {
    return look()
  } catch {
    return otherwise
  }
}
