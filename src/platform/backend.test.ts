import { expect, test, vi } from 'vitest'
import { Backend } from './backend'

const cutOff = () => new ReadableStream({ pull: stream => stream.error(new TypeError('terminated')) })

test.each([
  ['a hotel that wants a login first', () => new Response('<html>')],
  ['a proxy without its server', () => new Response('<html>', { status: 502 })],
  ['a connection that breaks in the middle', () => new Response(cutOff())],
])('players read plain words from %s', async (_, answer) => {
  vi.stubGlobal('fetch', async () => answer())
  const asked = new Backend('').post('documents/read', {})
  await expect(asked).rejects.toThrow('The server could not be reached')
})
