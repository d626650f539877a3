import { afterEach, expect, test, vi } from 'vitest'
import { Errand } from './errand'

afterEach(() => vi.useRealTimers())

test('what fails is tried again, ever more seldom but at least every five minutes; a success starts afresh', async () => {
  vi.useFakeTimers()
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  let isDone = false
  const tries: number[] = []
  const errand = new Errand(async () => {
    tries.push(Date.now() - start)
    if (tries.length % 2) throw new Error('No answer')
    return isDone
  })
  const start = Date.now()
  void errand.run()
  await vi.advanceTimersByTimeAsync(920_000)
  const pauses = tries.slice(1).map((time, index) => (time - tries[index]) / 1000)
  expect(pauses).toEqual([5, 10, 20, 40, 80, 160, 300, 300])

  isDone = true
  await errand.run()
  await vi.advanceTimersByTimeAsync(1_000_000)
  expect(tries).toHaveLength(10)
  isDone = false
  await errand.run()
  await vi.advanceTimersByTimeAsync(5000)
  expect(tries).toHaveLength(12)
})
