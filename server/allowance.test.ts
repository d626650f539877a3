import { afterEach, expect, test, vi } from 'vitest'
import { Allowance, MINUTE } from './allowance'

afterEach(() => vi.useRealTimers())

test('each client has an allowance of his own, and a new one when its time is over', () => {
  vi.useFakeTimers({ now: 0 })
  const allowance = new Allowance(10, MINUTE)
  expect(allowance.allows('Ann', 8)).toBe(true)
  expect(allowance.allows('Ann', 3)).toBe(false)
  expect(allowance.allows('Ben', 3)).toBe(true)
  vi.advanceTimersByTime(MINUTE)
  expect(allowance.allows('Ann', 10)).toBe(true)
  expect(allowance.allows('Ann')).toBe(false)
})
