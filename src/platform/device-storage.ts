/** The device's lasting key-value storage. Values are texts; a missing key gives null. */
export interface DeviceStorage {
  get(key: string): string | null
  /** Answers whether the value is stored. */
  set(key: string, value: string): boolean
  remove(key: string): void
  keys(): string[]
}

/** Storage can be full or forbidden. The app then runs on, and forgets. */
export const deviceStorage: DeviceStorage = {
  get(key) {
    try {
      return localStorage.getItem(key)
    } catch {
      return null
    }
  },
  set(key, value) {
    try {
      localStorage.setItem(key, value)
      return true
    } catch (error) {
      console.warn('[DeviceStorage] Could not store', key, error)
      return false
    }
  },
  remove(key) {
    try {
      localStorage.removeItem(key)
    } catch {
      // Nothing can be stored here, so nothing has to go.
    }
  },
  keys() {
    try {
      return Array.from({ length: localStorage.length }, (_, n) => localStorage.key(n)!)
    } catch {
      return []
    }
  },
}
