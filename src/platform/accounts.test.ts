import { expect, test, vi } from 'vitest'
import { ServerAccounts } from './accounts'
import { Backend } from './backend'

const signedIn = () => {
  const backend = new Backend('')
  backend.session = { token: 'token', account: { uid: 'ann', email: 'ann@example.org', displayName: 'Ann' } }
  return new ServerAccounts(backend)
}

test('a deletion whose answer gets lost is asked for again; the account is gone by then', async () => {
  const refusal = { error: 'session-ended', message: 'Please log in again.' }
  const fetch = vi.fn(async () => Response.json(refusal, { status: 401 })).mockRejectedValueOnce(new TypeError())
  vi.stubGlobal('fetch', fetch)
  const accounts = signedIn()
  await accounts.delete()
  expect(accounts.current).toBeNull()

  // Whose session had ended before has not deleted anything.
  await expect(signedIn().delete()).rejects.toThrow('Please log in again.')
  fetch.mockRejectedValue(new TypeError())
  const offline = signedIn()
  await expect(offline.delete()).rejects.toThrow('The server could not be reached')
  expect(offline.current).not.toBeNull()
})

test('who deletes his account has not lost his session, though another tab may hear of its end first', async () => {
  const accounts = signedIn()
  const otherTab = new Backend('')
  const { token } = otherTab.session!
  vi.stubGlobal('fetch', async () => {
    otherTab.loseSession(token)
    return Response.json({})
  })
  await accounts.delete()
  expect([accounts.current, otherTab.session, otherTab.lostAccount]).toEqual([null, null, null])

  // But whoever stays can still lose it.
  vi.stubGlobal('fetch', async () => Response.error())
  await expect(signedIn().delete()).rejects.toThrow()
  new Backend('').loseSession(token)
  expect(otherTab.lostAccount).toBe('ann')
})
