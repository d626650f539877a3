import { expect, test, vi } from 'vitest'
import { pagesOfDevice } from './pages'

test('where locks are forbidden nobody can tell which pages are open', async () => {
  const forbidden = async () => {
    throw new Error('Denied')
  }
  vi.stubGlobal('navigator', { locks: { request: forbidden, query: forbidden } })
  expect(await pagesOfDevice().open()).toBeUndefined()
})
