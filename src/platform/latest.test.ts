import { expect, test } from 'vitest'
import { Latest } from './latest'

test('answers and failures of older questions are dropped', async () => {
  const latest = new Latest()
  let answerFirst!: (answer: string) => void
  let failSecond!: (error: Error) => void
  const first = latest.ask(() => new Promise<string>(resolve => (answerFirst = resolve)))
  const second = latest.ask(() => new Promise<string>((_, reject) => (failSecond = reject)))
  const third = latest.ask(async () => 'third')
  answerFirst('first')
  failSecond(new Error('second'))
  expect(await Promise.all([first, second, third])).toEqual([undefined, undefined, 'third'])

  await expect(latest.ask(() => Promise.reject(new Error('newest')))).rejects.toThrow('newest')
  const last = latest.ask(async () => 'last')
  latest.drop()
  expect(await last).toBeUndefined()
})
