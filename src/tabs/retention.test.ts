import { beforeEach, expect, test, vi } from 'vitest'
import { showRatingPrompt } from './rating-prompt'
import { trackRetention } from './retention'

const HOUR = 3600_000
const START = Date.UTC(2027, 0, 1)

beforeEach(() => {
  vi.useFakeTimers({ now: START })
  localStorage.setItem('startDate', new Date(START).toUTCString())
})

test.each([
  [11, []],
  [12, [[1, 'exact']]],
  [36, []],
  [29.5 * 24, [[30, 'exact']]],
  [45 * 24, [[30, 'late_return']]],
])('a return after %d hours is told as %j, and once', (hours, told) => {
  const logEvent = vi.fn()
  vi.setSystemTime(START + hours * HOUR)
  trackRetention({ logEvent })
  trackRetention({ logEvent })
  const milestones = logEvent.mock.calls.map(([, event]) => [event.milestone_day, event.milestone_window])
  expect(milestones).toEqual(told)
})

test('a rating is asked for after ten days, and again after a hundred', async () => {
  const asked = async (days: number, daysNamed = '') => {
    vi.setSystemTime(START + days * 24 * HOUR)
    const before = localStorage.getItem('lastRatingDate')
    await showRatingPrompt(daysNamed)
    return localStorage.getItem('lastRatingDate') !== before
  }
  expect(await asked(9.4)).toBe(false)
  expect(await asked(9.5)).toBe(true)
  expect(await asked(109.4)).toBe(false)
  expect(await asked(109.5)).toBe(true)
  localStorage.removeItem('lastRatingDate')
  expect(await asked(100, 'soon')).toBe(false)
  expect(await asked(0, '0')).toBe(true)
})
