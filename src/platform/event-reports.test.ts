import { beforeEach, expect, test, vi } from 'vitest'
import { EventReports } from './event-reports'

let status: number
let batches: string[][]

beforeEach(() => {
  status = 204
  batches = []
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async (_address: string, request: { body: string }) => {
    const { events } = JSON.parse(request.body)
    batches.push(events.map((event: { name: string }) => event.name))
    return { status }
  })
})

test('reports go out together, and again when the server was down', async () => {
  const reports = new EventReports()
  status = 503
  reports.add('usage', 'a', {})
  reports.add('product', 'b', {})
  await vi.advanceTimersByTimeAsync(3000)
  status = 204
  reports.add('usage', 'c', {})
  await vi.advanceTimersByTimeAsync(60_000)
  expect(batches).toEqual([
    ['a', 'b'],
    ['a', 'b', 'c'],
  ])
  await vi.advanceTimersByTimeAsync(600_000)
  expect(batches).toHaveLength(2)
})

test('a report that can not be written is dropped with a warning, one that must not be kept without', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const reports = new EventReports()
  reports.add('usage', 'endless', { number: 1n })
  reports.add('usage', 'fine', {})
  reports.add('usage', 'told of somebody', { user: { uid: 'ann' } })
  reports.forget('ann')
  reports.send()
  await vi.advanceTimersByTimeAsync(1)
  expect(batches).toEqual([['fine']])
  expect(warn).toHaveBeenCalledOnce()
})
