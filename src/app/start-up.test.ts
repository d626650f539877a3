import { beforeEach, expect, test, vi } from 'vitest'
import { createService } from '../../tools/testing/service'
import { AnalyticsService } from '../services/analytics.service'
import { GlobalErrorHandler } from './global-error-handler'
import { persistLastResumableRoute, takeLastResumableRoute } from './resumable-route'
import { mapRouteToScreen, normalizeRoutePath } from './screens'

test.each([
  ['', 'lobby'],
  ['/', 'lobby'],
  ['/tabs', 'lobby'],
  ['/tabs/leaderboard', 'leaderboard'],
  ['/account/signup', 'account'],
  ['/odds-trainer', 'odds'],
  ['/odds-calculator?hero=h1s1', 'odds_calculator'],
  ['/range-viewer#top', 'range-viewer'],
  ['/postflop-settings', 'postflop-settings'],
  ['/postflop-trainer?mode=equity', 'handreading'],
  ['/preflop/preflop', 'preflop'],
  ['/poker-simulator-settings', 'poker_simulator_settings'],
  ['/tutorial/poker-positions/', 'tutorial'],
])('the address "%s" is reported as %s', (url, screen) => {
  expect(mapRouteToScreen(normalizeRoutePath(url))).toBe(screen)
})

test('the player goes back, once and within half an hour, to a screen that can be taken up again', () => {
  vi.useFakeTimers()
  const leaveAndReturn = (url: string, minutes: number) => {
    persistLastResumableRoute(url)
    vi.advanceTimersByTime(minutes * 60_000)
    return takeLastResumableRoute()
  }
  expect(leaveAndReturn('/range-viewer?hero=CO', 30)).toBe('/range-viewer?hero=CO')
  expect(takeLastResumableRoute()).toBeUndefined()
  expect(leaveAndReturn('/range-viewer', 30.001)).toBeUndefined()
  persistLastResumableRoute('/poker-simulator-settings')
  expect(leaveAndReturn('/poker-simulator', 1)).toBeUndefined()
  persistLastResumableRoute('/range-viewer')
  localStorage.setItem('lastResumableRouteSavedAt', 'yesterday')
  expect(takeLastResumableRoute()).toBeUndefined()
  expect(localStorage.getItem('lastResumableRoute')).toBeNull()
})

const trackError = vi.fn()
let handler: GlobalErrorHandler

beforeEach(() => {
  trackError.mockClear()
  vi.stubGlobal('location', { pathname: '/lobby' })
  vi.spyOn(console, 'error').mockClear().mockReturnValue()
  handler = createService(GlobalErrorHandler, { provide: AnalyticsService, useValue: { trackError } })
})

test.each([
  [new Error(''), { name: 'Error', message: 'Unknown Angular error' }],
  [new RangeError('too far'), { name: 'RangeError', message: 'too far', route: '/lobby' }],
  [{ rejection: 'refused' }, { name: 'Error', message: 'refused', stack: undefined }],
  [{ ngOriginalError: { rejection: { code: 5 } }, rejection: 'outer' }, { message: '{"code":5}' }],
  ['Script error: x', { message: 'Script error: x' }],
  [undefined, { message: 'undefined' }],
])('an uncaught error is reported by its innermost cause: %o', (error, report) => {
  handler.handleError(error)
  const [name, properties, reported] = trackError.mock.lastCall!
  expect(name).toBe('javascript_angular_error')
  expect(properties).toMatchObject({ source: 'angular.error_handler', ...report })
  expect(reported).toBeInstanceOf(Error)
  expect(console.error).toHaveBeenCalledWith(error)
})

test.each([
  ' script error. ',
  'TypeError: failed to FETCH now',
  'The play() request was interrupted by a new load request.',
  'ResizeObserver loop limit exceeded',
  'ResizeObserver loop completed with undelivered notifications.',
])('a harmless error leaves no trace: %s', message => {
  handler.handleError({ rejection: new Error(message) })
  expect(trackError).not.toHaveBeenCalled()
  expect(console.error).not.toHaveBeenCalled()
})
