import { beforeEach, expect, test, vi } from 'vitest'
import { createService } from '../../tools/testing/service'
import { EventReports, type Properties } from '../platform/event-reports'
import { AnalyticsService } from './analytics.service'
import { toSnakeCase } from './event-properties'
import { ProductAnalyticsService } from './product-analytics.service'

let sent: { service: string; name: string; properties: Properties }[]
const reports = {
  provide: EventReports,
  useValue: {
    add: (service: string, name: string, properties: Properties) => sent.push({ service, name, properties }),
    send: () => undefined,
  },
}
const names = (service: string) => sent.filter(report => report.service.includes(service)).map(report => report.name)

/** A session that has begun, with what is reported from then on. */
function begin(): AnalyticsService {
  const analytics = createService(AnalyticsService, reports)
  analytics.startSession({})
  sent = []
  return analytics
}

beforeEach(() => {
  sent = []
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 1) })
})

test('what is reported during the start follows the start of the session', () => {
  const analytics = createService(AnalyticsService, reports)
  analytics.logEvent('early')
  analytics.trackError('broken')
  analytics.setCurrentScreen('lobby')
  analytics.startSession({ entry_screen: 'lobby' })
  analytics.logEvent('late')

  expect(names('product')).toEqual(['broken', 'app_session_started', '$identify', 'early', 'screen_viewed', 'late'])
  expect(names('usage')).toEqual(['early', 'late'])
  expect(sent.find(report => report.name === 'app_session_started')?.properties).toMatchObject({
    app_version: '4.6.16',
    platform: 'web',
    current_screen: 'lobby',
    is_authenticated: false,
    entry_screen: 'lobby',
    device_id: String(Date.now()),
  })
})

test('events tell about the player, and the caller has the last word', () => {
  localStorage.setItem('session', '{"token":"a","account":{"uid":"1"}}')
  localStorage.setItem('poker_experience', 'expert')
  const analytics = begin()
  analytics.logEvent('one')
  localStorage.setItem('poker_experience', 'advanced')
  analytics.logEvent('two', { is_authenticated: false })

  expect(sent[0].properties).toMatchObject({ is_authenticated: true })
  expect(sent[0].properties).not.toHaveProperty('poker_experience')
  expect(sent[1].properties).toMatchObject({ is_authenticated: false, poker_experience: 'advanced' })
})

test('an error again within two seconds of its report is dropped', () => {
  const analytics = createService(AnalyticsService, reports)
  const at = (time: number, message = 'a') => {
    vi.setSystemTime(time)
    analytics.trackError(String(time), { message })
  }
  const repeat = (time: number) => {
    vi.setSystemTime(time)
    analytics.trackError('same', { feature_area: 'storage', message: ' lost ' }, new Error('lost'))
  }
  ;[10_000, 11_000, 12_000, 12_500].forEach(repeat)
  expect(names('product')).toEqual(['same', '$exception', 'same', '$exception'])
  expect(sent[0].properties).toMatchObject({ source: 'storage', error_message: 'lost', message: ' lost ' })
  expect(sent[1].properties).toMatchObject({ error_event: 'same', exception: { name: 'Error', message: 'lost' } })

  sent = []
  at(20_000)
  at(20_001, 'b')
  at(20_002)
  expect(sent).toHaveLength(3)
  analytics.trackError('bare')
  expect(sent[3].properties).toMatchObject({ source: 'unknown', severity: 'error', message: 'Unknown error' })
})

test('a new session begins after five minutes away, and after a sign-out', () => {
  const product = createService(ProductAnalyticsService, reports)
  const session = () => product.getSharedContext()['app_session_id']
  const away = (seconds: number) => {
    product.handleAppStateChange(false)
    vi.advanceTimersByTime(seconds * 1000)
    product.handleAppStateChange(true)
    return session()
  }
  const first = session()
  expect(localStorage.getItem('analyticsAppSessionId')).toBe(first)
  expect(away(299)).toBe(first)
  const second = away(300)
  expect(second).not.toBe(first)
  vi.advanceTimersByTime(900_000)
  product.handleAppStateChange(true)
  expect(session()).toBe(second)
  product.reset()
  expect(session()).not.toBe(second)
})

test('what is known of the player rides on later events until the sign-out, in a form that can be kept', () => {
  const product = createService(ProductAnalyticsService, reports)
  product.startSession('start', {})
  product.setUserProperties({
    long: 'x'.repeat(5000),
    odds: Infinity,
    nothing: undefined,
    deep: { a: { b: { c: { d: 1 } } } },
  })
  product.capture('hand')
  const known = { long: 'x'.repeat(4000), odds: 'Infinity', deep: { a: { b: { c: '{"d":1}' } } } }
  expect(sent.at(-2)?.properties['$set']).toEqual(known)
  expect(sent.at(-1)?.properties).toMatchObject(known)
  product.reset()
  product.capture('hand')
  expect(sent.at(-1)?.properties).not.toHaveProperty('odds')
})

test('an event is reported once for whoever counts it, without what has no value', () => {
  begin().logEvent('first_hand_played', { a: null, b: undefined, c: 0, d: '', e: false })
  expect(sent).toMatchObject([
    { service: 'usage product', name: 'first_hand_played', properties: { c: 0, d: '', e: false } },
  ])
  expect(sent[0].properties).not.toHaveProperty('a')
  expect(sent[0].properties).not.toHaveProperty('b')
})

test.each([
  ['Beginner Bronze', 'beginner_bronze'],
  ['You made three mistakes.', 'you_made_three_mistakes'],
  ['2.5bb', '2_5bb'],
  [' - Two  words - ', 'two_words'],
  ['?!', null],
  [undefined, null],
])('%s is %s in an event', (text, label) => expect(toSnakeCase(text)).toBe(label))
