import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { TestServer } from '../../tools/testing/server'
import { createServices } from '../../tools/testing/service'
import { ACCOUNTS } from '../platform/accounts'
import { BackendError } from '../platform/backend'
import { deviceStorage } from '../platform/device-storage'
import { DOCUMENTS } from '../platform/documents'
import { AnalyticsService } from './analytics.service'
import { PlayerSession } from './player-session'
import { Reports } from './reports'
import { createSignupContext } from './signup-events'
import { UserDocuments, type UserDocument } from './user-document'

let server: TestServer
beforeAll(async () => {
  server = await TestServer.start()
})
afterAll(() => server.remove())

const addLogMessage = vi.fn(async () => undefined)
const trackWriteFailure = vi.fn()
const events: [string, unknown][] = []
const analytics = { logEvent: (name: string, event: object) => events.push([name, event]) }

/** The app on the device of a new player. While the line is cut, no document arrives. */
async function signUp(name: string) {
  const { accounts, documents } = await server.player(name)
  let cut = false
  const transaction: typeof documents.transaction = async work => {
    if (cut) throw new BackendError('failed', 'The line is dead')
    await documents.transaction(work)
  }
  const app = createServices(
    { provide: ACCOUNTS, useValue: accounts },
    { provide: DOCUMENTS, useValue: { get: documents.get.bind(documents), transaction } },
    { provide: AnalyticsService, useValue: analytics },
    { provide: Reports, useValue: { addLogMessage, trackWriteFailure } },
  )
  const player = app.get(PlayerSession).player!
  const stored = () => documents.get<UserDocument>('users', player.uid)
  return { app, accounts, player, stored, users: app.get(UserDocuments), cut: (now: boolean) => (cut = now) }
}

beforeEach(() => {
  // What waits is tried again after some seconds, which a busy machine may need for a test.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  events.length = 0
  vi.clearAllMocks()
})

test('a document that could not be written waits for its account, and is then written once', async () => {
  deviceStorage.set('deviceId', '17')
  deviceStorage.set('startDate', 'Fri, 01 Jan 2027 11:00:00 GMT')
  deviceStorage.set('indexHandreading', '39')
  const { player, stored, users, cut, accounts } = await signUp('Ann')
  const context = createSignupContext(true)
  cut(true)
  await expect(users.addUser(player, context)).rejects.toThrow('The line is dead')
  await expect(users.addUser(player, context)).rejects.toThrow('The line is dead')
  await users.processPendingUserWrites()
  expect(JSON.parse(deviceStorage.get('pendingUserWrites')!)).toMatchObject([{ id: player.uid, attempts: 3 }])
  cut(false)

  const ben = await signUp('Ben')
  await ben.users.processPendingUserWrites()
  expect(JSON.parse(deviceStorage.get('pendingUserWrites')!)).toMatchObject([{ id: player.uid, attempts: 3 }])
  expect(await stored()).toBeNull()

  await users.processPendingUserWrites()
  expect(events).toEqual([['account_profile_persisted', expect.objectContaining({ profile_write_attempt_count: 4 })]])
  expect(events[0][1]).toMatchObject({ account_flow_id: context.accountFlowId, newsletter_opt_in: true })
  expect(deviceStorage.get('pendingUserWrites')).toBe('[]')
  const { accountCreationDate, ...document } = (await stored())!
  expect(document).toEqual({
    id: accounts.current!.uid,
    name: 'Ann',
    email: 'ann@example.org',
    password: '***',
    startDate: new Date('2027-01-01T11:00:00Z'),
    timestamp: accountCreationDate,
    indexHandreading: 39,
    deviceId: '"17"',
  })
  expect(deviceStorage.get('accountCreationDate')).toBe(accountCreationDate.toUTCString())
})

test('after five failures the queue gives up; whoever needs the document then makes it', async () => {
  const { player, stored, users, cut } = await signUp('Cid')
  cut(true)
  await expect(users.addUser(player, createSignupContext())).rejects.toThrow()
  for (let run = 1; run <= 5; run++) await users.processPendingUserWrites()
  expect(events).toEqual([['account_signup_failed', expect.objectContaining({ recovery_strategy: 'manual_review' })]])
  expect(addLogMessage).toHaveBeenCalledExactlyOnceWith(
    'registrationFailedPermanently',
    expect.stringContaining('after 5 attempts. Last error: The line is dead.'),
  )
  cut(false)
  await users.update(player, () => ({ levels: [1, 2, 1, 1, 1, 1] }))
  expect(await stored()).toMatchObject({ name: 'Cid', levels: [1, 2, 1, 1, 1, 1] })
})

test('a minute without the server does not use up the attempts', async () => {
  const { player, users, cut } = await signUp('Fay')
  cut(true)
  for (let time = 1; time <= 2; time++) await expect(users.addUser(player, createSignupContext())).rejects.toThrow()
  await vi.advanceTimersByTimeAsync(60_000)
  cut(false)
  await users.processPendingUserWrites()
  expect(events).toMatchObject([['account_profile_persisted', { retry_phase: 'background_retry' }]])
})

test('hands of the list are handed out once, whatever the device', async () => {
  const { player, stored, users, cut } = await signUp('Dan')
  expect(await users.getHandreadingIndex(null, 13)).toBe(0)
  expect(await users.getHandreadingIndex(player, 13)).toBe(13)
  deviceStorage.set('indexHandreading', '0')
  expect(await users.getHandreadingIndex(player, 13)).toBe(26)
  expect(await stored()).toMatchObject({ indexHandreading: 39 })

  cut(true)
  expect(await users.getHandreadingIndex(player, 13)).toBe(39)
  expect(trackWriteFailure).toHaveBeenCalledOnce()
  deviceStorage.set('indexHandreading', '9990')
  expect(await users.getHandreadingIndex(null, 13)).toBe(0)
  expect(deviceStorage.get('indexHandreading')).toBe('13')
  cut(false)
  await users.resetHandreadingIndex(player)
  expect(await stored()).toMatchObject({ indexHandreading: 0 })
})

test('only the operator makes somebody a tester, and the sign-out ends it', async () => {
  const { accounts, app, users } = await signUp('Eve')
  vi.spyOn(app.get(DOCUMENTS), 'get').mockResolvedValue({ betaTester: true })
  await users.checkIfBetaUser()
  expect(users.betaTester()).toBe(true)
  await accounts.signOut()
  expect(users.betaTester()).toBe(false)
  expect(deviceStorage.get('accountCreationDate')).toBeNull()
})
