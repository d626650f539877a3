import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { hotkey, KeyReader } from './hotkeys'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const press = (key: string, more: Partial<KeyboardEvent> = {}) => ({ key, repeat: false, target: null, ...more })

test('a key counts once, however it is held or bounces, and not in a field', () => {
  const keys = new KeyReader()
  expect(keys.read(press('F'))).toBe('f')
  vi.advanceTimersByTime(139)
  expect(keys.read(press('f'))).toBeUndefined()
  vi.advanceTimersByTime(1)
  expect(keys.read(press('f', { repeat: true }))).toBeUndefined()
  expect(keys.read(press('f', { target: { matches: () => true } as unknown as EventTarget }))).toBeUndefined()
  expect(keys.read(press('f'))).toBe('f')
})

test('only a key that was set is one', () => {
  localStorage.setItem('foldKey', 'F')
  localStorage.setItem('callKey', 'NaN')
  expect([hotkey('foldKey'), hotkey('callKey'), hotkey('raiseKey')]).toEqual(['f', '', ''])
})
