/*
 * Plays changes of session through PlayerEvents on a real Backend object and checks which events
 * come of them, and in what order. Each assignment to `backend.session` drives a change, and the
 * replaced EventReports boils every event of interest down to a short string in `told`. A session
 * set before `start()` counts as restored, one set afterwards as a change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { createServices } from '../../tools/testing/service'
import { ACCOUNTS, type Accounts } from '../platform/accounts'
import { BACKEND, Backend, type Session } from '../platform/backend'
import { EventReports, type Properties } from '../platform/event-reports'
import { PlayerEvents } from './player-events'
import { ProductAnalyticsService } from './product-analytics.service'

const TOLD = ['$identify', 'account_authentication_state_changed', 'sign_up', 'login']

const sessionOf = (displayName: string): Session => ({
  token: displayName,
  account: { uid: displayName, email: `${displayName}@example.org`, displayName },
})

let told: unknown[]
let backend: Backend
let accounts: Accounts

/** The app's start, with what it reports of the player from then on. */
function start(): void {
  // From the service 'usage' just sign_up and login are noted. An event with `$set` becomes "is"
  // and the name, another one its transition or else its own name.
  const add = (service: string, name: string, { $set, ...event }: Properties) => {
    if (!TOLD.includes(name) || (service === 'usage' && !['sign_up', 'login'].includes(name))) return
    const person = $set as Properties | undefined
    told.push(person ? `is ${person['display_name']}` : (event['transition'] ?? name))
  }
  const app = createServices(
    { provide: BACKEND, useValue: backend },
    { provide: EventReports, useValue: { add, send: () => undefined } },
  )
  app.get(ProductAnalyticsService).startSession('start', {})
  // Whatever the start of the analytics session reported is dropped, so the list begins with
  // PlayerEvents.
  told = []
  app.get(PlayerEvents).start()
  accounts = app.get(ACCOUNTS)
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

test('a guest’s start is no event; who signs up and logs in without a log-out between does just that', async () => {
  start()
  expect(told).toEqual(['is null'])
  backend.session = sessionOf('Ann')
  // Ann stays signed in, so the next change leads from one player straight to another and no
  // 'logged_in' is told.
  told = []
  // Both requests are answered with Ben's session. The second sign-in still counts as a new turn,
  // hence the second 'is Ben'.
  vi.stubGlobal('fetch', async () => Response.json(sessionOf('Ben')))
  await accounts.create('ben@example.org', 'secret', 'Ben')
  await accounts.signIn('ben@example.org', 'secret')
  expect(told).toEqual(['is Ben', 'sign_up', 'login', 'is Ben', 'login'])
})
