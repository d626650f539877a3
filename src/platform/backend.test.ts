import { expect, test, vi } from 'vitest'
import { Backend } from './backend'

const cutOff = () => new ReadableStream({ pull: stream => stream.error(new TypeError('terminated')) })

test('on a dead line a request fails after a while', async () => {
  const patience = new AbortController()
  vi.spyOn(AbortSignal, 'timeout').mockReturnValueOnce(patience.signal)
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) => {
    return new Promise((_, fail) => signal!.addEventListener('abort', () => fail(signal!.reason)))
  })
  const asked = new Backend('').post('documents/read', {})
  patience.abort()
  await expect(asked).rejects.toThrow('The server could not be reached')
})

test.each([
  ['a hotel that wants a login first', () => new Response('<html>')],
  ['a proxy without its server', () => new Response('<html>', { status: 502 })],
  ['a connection that breaks in the middle', () => new Response(cutOff())],
])('players read plain words from %s', async (_, answer) => {
  vi.stubGlobal('fetch', async () => answer())
  const asked = new Backend('').post('documents/read', {})
  await expect(asked).rejects.toThrow('The server could not be reached')
})

test('a session that ends takes along no other that has begun in another tab', () => {
  const sessionOf = (uid: string) => ({ token: `token of ${uid}`, account: { uid, email: '', displayName: uid } })
  const first = new Backend('')
  first.session = sessionOf('ann')
  const second = new Backend('')
  first.session = sessionOf('bob')
  second.endSession('token of ann')
  expect([first, second, new Backend('')].map(({ session }) => session?.account.uid)).toEqual(Array(3).fill('bob'))
  first.endSession('token of bob')
  expect(new Backend('').session).toBeNull()
})
