import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { EquityCalculatorService } from './equity-calculator.service'
import type { EquityQuestion } from './hero-equity'

/** Stands in for the real worker. The test answers for it. */
class WorkerStandIn {
  /**
   * Shared by all tests, so it is emptied before each one; otherwise index 0 would be a worker of
   * an earlier test.
   */
  static readonly made: WorkerStandIn[] = []
  onmessage?: (event: { data: object }) => void
  onerror?: (event: { message: string }) => void
  readonly questions: EquityQuestion[] = []
  isTerminated = false

  constructor() {
    WorkerStandIn.made.push(this)
  }
  postMessage(question: EquityQuestion): void {
    this.questions.push(question)
  }
  terminate(): void {
    this.isTerminated = true
  }
  async answer(data: object): Promise<void> {
    this.onmessage!({ data })
    // Lets the promises that hang on the answer settle without moving the clock towards the
    // deadline.
    await vi.advanceTimersByTimeAsync(0)
  }
}

const questionOn = (card: number): EquityQuestion => ({
  board: [card, 20, 40],
  hero: { cards: [1, 2] },
  villain: { range: { AA: 1 } },
})

beforeEach(() => {
  WorkerStandIn.made.length = 0
  vi.stubGlobal('Worker', WorkerStandIn)
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('one worker answers all questions', async () => {
  const service = new EquityCalculatorService()
  const [worker] = WorkerStandIn.made
  // NaN is a proper answer, given when no two hands can meet, and must not be taken for a failure.
  // `toBe` treats NaN as equal to itself.
  for (const heroEquity of [0.3754, NaN]) {
    const equity = service.startEquityCalculation(questionOn(3))
    await worker.answer({ heroEquity })
    expect(await equity).toBe(heroEquity)
  }
  expect(WorkerStandIn.made).toHaveLength(1)
})

test('of the questions asked meanwhile the last is next', async () => {
  const service = new EquityCalculatorService()
  const [worker] = WorkerStandIn.made
  // The first question goes out at once and the other two wait. When it is answered, the second
  // finds that it is no longer the latest and gives up, so the worker never sees it.
  const equities = [3, 4, 5].map(card => service.startEquityCalculation(questionOn(card)))
  await worker.answer({ heroEquity: 0.3 })
  await worker.answer({ heroEquity: 0.5 })
  expect(await Promise.all(equities)).toEqual([0.3, undefined, 0.5])
  expect(worker.questions).toEqual([questionOn(3), questionOn(5)])
})

test.each([
  ['fails', (worker: WorkerStandIn) => worker.onerror!({ message: 'Out of memory' })],
  ['reports an error', (worker: WorkerStandIn) => worker.answer({ error: 'The equities could not be loaded: 404' })],
  ['hangs', () => vi.advanceTimersToNextTimerAsync()],
])('a worker that %s is replaced; when the next one does the same, the asker hears of it', async (_, breakDown) => {
  const service = new EquityCalculatorService()
  const equity = service.startEquityCalculation(questionOn(3))
  await breakDown(WorkerStandIn.made[0])
  await vi.advanceTimersByTimeAsync(0)
  // The broken worker is terminated and a second one already holds the same question.
  expect(WorkerStandIn.made.map(worker => worker.isTerminated)).toEqual([true, false])
  await WorkerStandIn.made[1].answer({ heroEquity: 0.4 })
  expect(await equity).toBe(0.4)

  // The expectation is attached before the failures, so that the rejection has a handler when it
  // comes. A question gets two tries: the failures of workers 1 and 2 use them up.
  const refused = expect(service.startEquityCalculation(questionOn(4))).rejects.toThrow()
  await breakDown(WorkerStandIn.made[1])
  await vi.advanceTimersByTimeAsync(0)
  await breakDown(WorkerStandIn.made[2])
  await refused
  // The failed worker was dropped, so the next question makes a fourth one; a refusal doesn't
  // block the service.
  const later = service.startEquityCalculation(questionOn(5))
  await vi.advanceTimersByTimeAsync(0)
  await WorkerStandIn.made[3].answer({ heroEquity: 0.6 })
  expect(await later).toBe(0.6)
})
