/*
 * Checks PlayerSession on top of the real ServerAccounts and Backend, with `post` replaced by a
 * look-up in `answers` and with time standing still until a test moves it. A player comes and goes
 * either by an assignment to `backend.session` or by the session's own methods, whose requests
 * draw on `answers`. Both are renewed before each test, and `open` uses the backend of that
 * moment.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createService } from '../../tools/testing/service'
import { ACCOUNTS, ServerAccounts } from '../platform/accounts'
import { Backend, BackendError, type Session } from '../platform/backend'
import { deviceStorage } from '../platform/device-storage'
import { PlayerSession, type Player } from './player-session'

/** What the server answers, by request. An error is thrown. */
let answers: Record<string, unknown>
let backend: Backend

const sessionOf = (displayName: string): Session => ({
  token: `token of ${displayName}`,
  account: { uid: displayName.toLowerCase(), email: `${displayName}@example.org`.toLowerCase(), displayName },
})
/**
 * One shared object, so that `toBe(lost)` can tell whether the very same error reaches the caller.
 */
const lost = new BackendError('failed', 'The server could not be reached.')

const open = () => createService(PlayerSession, { provide: ACCOUNTS, useValue: new ServerAccounts(backend) })

beforeEach(() => {
  vi.useFakeTimers()
  answers = { 'accounts/is-name-taken': { taken: false }, 'accounts/sign-out': {}, 'accounts/delete': {} }
  backend = new Backend('')
  // The answer is looked up at the time of the request and awaited, so a test may swap it between
  // two calls or put in a promise that never settles.
  vi.spyOn(backend, 'post').mockImplementation(async path => {
    const answer = await answers[path]
    if (answer instanceof Error) throw answer
    return answer as never
  })
})
afterEach(() => vi.useRealTimers())

test('a player is known from the start, and on the device by three fields', async () => {
  // The account carries a field too many. It must reach neither the player nor the device's
  // storage, which is why the session copies three fields by name.
  const account = { ...sessionOf('Ann').account, token: 'secret' }
  backend.session = { token: 'secret', account }
  const session = open()
  const first = session.player
  expect(first).toEqual(sessionOf('Ann').account)
  expect(deviceStorage.get('user')).toBe('{"uid":"ann","email":"ann@example.org","displayName":"Ann"}')

  const seen = vi.fn()
  session.onChange(seen)
  // Lets waiting promises run without moving the clock. A listener isn't told of a player who was
  // there before it.
  await vi.advanceTimersByTimeAsync(0)
  expect(seen).not.toHaveBeenCalled()
  expect(await session.logout()).toBe('everywhere')
  expect(seen).toHaveBeenLastCalledWith(null, first)
  expect(deviceStorage.get('user')).toBe('null')

  // The same account gives equal fields but a new object. Work begun before the sign-out can
  // therefore not pass for work of the new turn.
  answers['accounts/sign-in'] = sessionOf('Ann')
  await session.login('ann@example.org', 'secret')
  expect(session.player).toEqual(first)
  expect(session.player).not.toBe(first)
})

test('work ends with the turn of its player: what comes later is dropped, result and failure alike', async () => {
  backend.session = sessionOf('Ann')
  const session = open()
  const ann = session.player
  const work = vi.fn(async ({ displayName }: Player) => displayName)
  expect(await session.run(null, work)).toBeUndefined()
  expect(await session.run(ann, work)).toBe('Ann')
  await expect(session.run(ann, () => Promise.reject(lost))).rejects.toBe(lost)

  // The promises are settled from outside, so that both can end after Ben has taken over. The work
  // itself isn't stopped; its value and its error both turn into undefined.
  let answer!: (value: string) => void
  let fail!: (error: Error) => void
  const late = session.run(ann, () => new Promise<string>(resolve => (answer = resolve)))
  const failure = session.run(ann, () => new Promise<string>((_, reject) => (fail = reject)))
  backend.session = sessionOf('Ben')
  answer('late')
  fail(lost)
  expect(await Promise.all([late, failure])).toEqual([undefined, undefined])
  // Forgets the call made for Ann above. With her old object the work must not even begin.
  work.mockClear()
  expect(await session.run(ann, work)).toBeUndefined()
  expect(work).not.toHaveBeenCalled()
})

test('a sign-out waits for saves under way, for three seconds at most', async () => {
  backend.session = sessionOf('Ann')
  const session = open()
  // One save takes 1 second, the other 9, against a patience of 3. The first ends in time and
  // gives 'saved'; the second is still open when the sign-out goes ahead, and its value is dropped
  // at 9 seconds because the player has left.
  const quick = session.run(session.player, () => new Promise(resolve => setTimeout(resolve, 1000, 'saved')))
  const slow = session.run(session.player, () => new Promise(resolve => setTimeout(resolve, 9000, 'saved')))
  const out = session.logout()
  await vi.advanceTimersByTimeAsync(2900)
  expect(session.player).not.toBeNull()
  await vi.advanceTimersByTimeAsync(100)
  await out
  expect(session.player).toBeNull()
  await vi.advanceTimersByTimeAsync(6000)
  expect(await Promise.all([quick, slow])).toEqual(['saved', undefined])

  backend.session = sessionOf('Ann')
  const saved = vi.fn()
  // This promise never went through `run`, so the session knows of it only by the argument. The
  // sign-out ends after 1 second, which shows that it waited for the work and not for the full 3
  // seconds.
  const lastWork = new Promise<void>(resolve => setTimeout(resolve, 1000)).then(saved)
  const secondOut = session.logout(lastWork)
  await vi.advanceTimersByTimeAsync(1000)
  await secondOut
  expect(saved).toHaveBeenCalled()
})

test('without a network the device forgets the player; with one, a refusal keeps him', async () => {
  backend.session = sessionOf('Ann')
  const session = open()
  answers['accounts/sign-out'] = lost
  // The request fails alike in both halves; only the state of the network differs. Online the
  // error is passed on and the player stays, offline the sign-out is done on the device alone.
  vi.stubGlobal('navigator', { onLine: true })
  await expect(session.logout()).rejects.toBe(lost)
  expect(session.player).not.toBeNull()
  vi.stubGlobal('navigator', { onLine: false })
  expect(await session.logout()).toBe('here')
  expect(session.player).toBeNull()
  vi.unstubAllGlobals()
})

test('a deletion is told while the player is still known', async () => {
  backend.session = sessionOf('Ann')
  const session = open()
  answers['accounts/delete'] = lost
  const told: string[] = []
  session.onChange(() => told.push('gone'))
  // Reads the player at the time of the call, so the name in the text proves that he was still
  // set.
  const tell = () => told.push(`goodbye ${session.player?.displayName}`)
  // A failed deletion says no last words and tells no listener, so the expected list holds the
  // second try alone.
  await expect(session.deleteUser(tell)).rejects.toBe(lost)
  answers['accounts/delete'] = {}
  await session.deleteUser(tell)
  expect(told).toEqual(['goodbye Ann', 'gone'])
})

test.each([
  ['all is well', {}, 'Ann'],
  ['the answer got lost', { 'accounts/create': lost, 'accounts/sign-in': sessionOf('Ann') }, 'Ann'],
  [
    'an earlier try made it',
    { 'accounts/is-name-taken': { taken: true }, 'accounts/sign-in': sessionOf('Ann') },
    'Ann',
  ],
  [
    'the name is somebody else’s',
    { 'accounts/is-name-taken': { taken: true }, 'accounts/sign-in': lost },
    'name-taken',
  ],
  ['the address has another name', { 'accounts/create': lost, 'accounts/sign-in': sessionOf('Ben') }, 'failed'],
  ['nothing was made', { 'accounts/create': lost, 'accounts/sign-in': lost }, 'failed'],
])('a sign-up: %s', async (_, given, outcome) => {
  // `given` comes last and so overrides the defaults, by which creating works and signing in
  // fails. The answer to the sign-in matters once `register` has met an error and tries to resume
  // the creation.
  Object.assign(answers, { 'accounts/create': sessionOf('Ann'), 'accounts/sign-in': lost }, given)
  const session = open()
  // A name or an error code comes out, so one column of the table can hold either outcome.
  const result = await session.register('Ann', 'ann@example.org', 'secret').then(
    player => player.displayName,
    error => error.code,
  )
  expect(result).toBe(outcome)
  // After a failure nobody may be signed in, not even Ben, whose account answered the sign-in.
  expect(session.player?.displayName).toBe(outcome === 'Ann' ? 'Ann' : undefined)
})

test('a name that can not be looked up ends the sign-up after ten seconds', async () => {
  // Never settles, so the timer wins the race in `register`.
  answers['accounts/is-name-taken'] = new Promise(() => undefined)
  // The expectation is attached before the clock moves. Otherwise the rejection would find no
  // handler when it comes.
  const registration = expect(open().register('Ann', 'ann@example.org', 'secret')).rejects.toThrow(
    'getUser timeout after 10s',
  )
  await vi.advanceTimersByTimeAsync(10_000)
  await registration
})
