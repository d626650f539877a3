import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { openPost } from './mail'

test('an address gets four letters in an hour for each client who asks, and twenty in all', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tavrun-mail-'))
  const post = openPost({ server: undefined, folder, from: undefined, sender: '', links: { ranges: '' } })
  const letter = { subject: '', html: '' }
  rmSync(folder, { recursive: true })
  writeFileSync(folder, 'This is no folder.')
  await expect(post('ann@example.org', letter)).rejects.toThrow()
  rmSync(folder)
  const spare = ['ann@example.org', 'ann+1@example.org', 'a.n.n+2.b@example.org', 'an.n@example.org', 'ben@example.org']
  for (const address of spare) await post(address, letter)
  // A further one counts as sent: it would be tried again for a day.
  await post('ann+3@example.org', letter)
  expect(readdirSync(folder)).toHaveLength(spare.length)
  for (let n = 0; n < 50; n++) await post(`ann+${n}@example.org`, letter, `client ${n % 10}`)
  expect(readdirSync(folder)).toHaveLength(spare.length + 16)
  rmSync(folder, { recursive: true })
})
