import { beforeEach, expect, test } from 'vitest'
import { createServices } from '../../tools/testing/service'
import { BACKEND, Backend, type Session } from '../platform/backend'
import { EventReports, type Properties } from '../platform/event-reports'
import { PlayerEvents } from './player-events'
import { ProductAnalyticsService } from './product-analytics.service'

const TOLD = ['$identify', 'account_authentication_state_changed', 'login']

const sessionOf = (displayName: string): Session => ({
  token: displayName,
  account: { uid: displayName, email: `${displayName}@example.org`, displayName },
})

let told: unknown[]
let backend: Backend

/** The app's start, with what it reports of the player from then on. */
function start(): void {
  const add = (service: string, name: string, { $set, ...event }: Properties) => {
    if (!TOLD.includes(name) || (service === 'usage' && name !== 'login')) return
    const person = $set as Properties | undefined
    told.push(person ? `is ${person['display_name']}` : (event['transition'] ?? name))
  }
  const app = createServices(
    { provide: BACKEND, useValue: backend },
    { provide: EventReports, useValue: { add, send: () => undefined } },
  )
  app.get(ProductAnalyticsService).startSession('start', {})
  told = []
  app.get(PlayerEvents).start()
}

beforeEach(() => {
  told = []
  backend = new Backend('')
})

test('a restored session, a sign-out and a sign-in are told once each', () => {
  backend.session = sessionOf('Ann')
  start()
  expect(told).toEqual(['is Ann', 'session_restored'])
  told = []
  backend.session = null
  backend.session = sessionOf('Ben')
  expect(told).toEqual(['logged_out', 'is null', 'is Ben', 'logged_in', 'login'])
})

test('a guest’s start is no event, and neither is another account without a sign-out between', () => {
  start()
  expect(told).toEqual(['is null'])
  backend.session = sessionOf('Ann')
  told = []
  backend.session = sessionOf('Ben')
  expect(told).toEqual(['is Ben'])
})
