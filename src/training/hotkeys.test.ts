import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { hotkey, KeyReader } from './hotkeys'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const press = (key: string, more: Partial<KeyboardEvent> = {}) => ({ key, repeat: false, target: null, ...more })

const on = (selector: string) => ({ matches: (asked: string) => asked.includes(selector) }) as unknown as EventTarget

test('a key that did something counts once, however it is held or bounces', () => {
  const keys = new KeyReader()
  expect(keys.read(press('x'))).toBe('x')
  expect(keys.read(press('F'))).toBe('f')
  keys.lock()
  vi.advanceTimersByTime(139)
  expect(keys.read(press('f'))).toBeUndefined()
  vi.advanceTimersByTime(1)
  expect(keys.read(press('f', { repeat: true }))).toBeUndefined()
  expect(keys.read(press('f'))).toBe('f')
})

test.each([
  ['what is typed into a field', press('f', { target: on('input') }), undefined],
  ['a shortcut of the browser', press('r', { ctrlKey: true }), undefined],
  ['Enter on a button reached by keyboard', press('Enter', { target: on('.ion-focused') }), undefined],
  ['the fold key there', press('f', { target: on('.ion-focused') }), 'f'],
])('%s', (_, event, key) => {
  expect(new KeyReader().read(event)).toBe(key)
})

test('only a key that was set is one', () => {
  localStorage.setItem('foldKey', 'F')
  localStorage.setItem('callKey', 'NaN')
  expect([hotkey('foldKey'), hotkey('callKey'), hotkey('raiseKey')]).toEqual(['f', '', ''])
})
