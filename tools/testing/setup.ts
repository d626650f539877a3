// Services carry Angular's decorators; outside a built app the compiler has to be there to read them.
import '@angular/compiler'
import { readFileSync } from 'node:fs'
import { beforeEach, vi } from 'vitest'
import { openRangeTables } from '../../src/ranges/range-tables'

// Every screen that reads ranges opens with the tables loaded, and so does every test.
openRangeTables(readFileSync('src/assets/preflopRanges/tables.bin'))

// Every test starts on a new device, with a network.
beforeEach(() => {
  const items = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => items.get(key) ?? null,
    setItem: (key: string, value: string) => items.set(key, value),
    removeItem: (key: string) => items.delete(key),
    key: (position: number) => [...items.keys()][position],
    get length() {
      return items.size
    },
  })
  vi.stubGlobal('navigator', { onLine: true })
})
