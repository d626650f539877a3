import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { keyPress } from '../../tools/testing/game'
import { AnswerKeys, type KeyActions } from './answer-keys'

let did: string[]
beforeEach(() => {
  vi.useFakeTimers()
  did = []
})
afterEach(() => vi.useRealTimers())

const press = (key: string, more: Partial<KeyboardEvent> = {}) => ({
  ...keyPress(key),
  preventDefault: () => did.push('nothing else'),
  ...more,
})
const on = (selector: string) => ({ matches: (asked: string) => asked.includes(selector) }) as unknown as EventTarget

const doing = (...names: string[]): KeyActions['answers'] =>
  Object.fromEntries(names.map(name => [name, () => did.push(name)]))

test('a key that did something counts once, however it is held or bounces', () => {
  const keys = new AnswerKeys()
  const actions = { any: () => did.push('any') }
  expect(keys.press(press('x'), {})).toBe(false)
  expect(keys.press(press('x'), actions)).toBe(true)
  vi.advanceTimersByTime(139)
  expect(keys.press(press('x'), actions)).toBe(false)
  vi.advanceTimersByTime(1)
  expect(keys.press(press('x', { repeat: true }), actions)).toBe(false)
  expect(keys.press(press('x'), actions)).toBe(true)
  expect(did).toEqual(['nothing else', 'any', 'nothing else', 'any'])
})

test.each([
  ['what is typed into a field', press('f', { target: on('input') })],
  ['a shortcut of the browser', press('r', { ctrlKey: true })],
  ['the way to the next button', press('Tab')],
  ['a modifier alone', press('Shift')],
  ['Enter on a button reached by keyboard', press('Enter', { target: on('.ion-focused') })],
])('%s is no answer', (_, event) => {
  expect(new AnswerKeys().press(event, { any: () => did.push('any') })).toBe(false)
})

test("the player's keys answer with what there is to do; only Enter and Space go on without an answer", () => {
  for (const [name, key] of Object.entries({ foldKey: 'F', callKey: 'c', raiseKey: 'r', betKey: 'NaN' })) {
    localStorage.setItem(name, key)
  }
  const type = (key: string, answers: KeyActions['answers']) =>
    new AnswerKeys().press(press(key, { target: on('.ion-focused') }), { answers, skip: () => did.push('skip') })
  const facingBet = doing('fold', 'call', 'raise')
  const firstToAct = doing('check', 'bet')
  for (const key of 'fcrx') type(key, facingBet)
  for (const key of 'fcr') type(key, firstToAct)
  expect([type('r', doing('fold', 'call')), type('n', facingBet)]).toEqual([false, false])
  new AnswerKeys().press(press(' '), { skip: () => did.push('skip') })
  expect(did.filter(entry => entry !== 'nothing else')).toEqual(['fold', 'call', 'raise', 'check', 'bet', 'skip'])
})

test('Space, Enter and a modifier answer where the player has set them, and throw no hand away', () => {
  for (const [name, key] of Object.entries({ foldKey: ' ', callKey: 'Control', raiseKey: 'Enter' })) {
    localStorage.setItem(name, key)
  }
  const skip = () => did.push('skip')
  const type = (events: Partial<KeyboardEvent>[], actions: KeyActions) => {
    did = []
    const keys = new AnswerKeys()
    for (const event of events) keys.press(press(event.key!, event), actions)
    return did.filter(entry => entry !== 'nothing else')
  }
  const [space, enter] = [[{ key: ' ' }], [{ key: 'Enter' }]]
  const control: Partial<KeyboardEvent>[] = [
    { key: 'Control', ctrlKey: true },
    { key: 'Control', type: 'keyup' },
  ]
  const copy = control.toSpliced(1, 0, { key: 'c', ctrlKey: true }, { key: 'c', ctrlKey: true, type: 'keyup' })
  const facingAllIn = { answers: doing('fold', 'call'), skip }

  expect([space, control, enter, copy].map(events => type(events, facingAllIn))).toEqual([['fold'], ['call'], [], []])
  expect(type(space, { ...facingAllIn, any: () => did.push('any') })).toEqual(['any'])
  expect(type(space, { skip })).toEqual(['skip'])
})
