import { expect, test } from 'vitest'
import { mentionsIn } from './mentions'

const ID = 'abcdefghijklmnopqrstuvwxyz012345'

test.each([
  [`User ${ID} (Ann@example.org) did something`, ['ann@example.org', ID]],
  [`user_${ID}, 'ann@example.org','o'hara@example.org'`, ['ann@example.org', "o'hara@example.org", ID]],
  [`x${ID} ann@example @example.org`, []],
  [JSON.stringify('mails:\nann@example.org\tben@example.org.uk'), ['ann@example.org', 'ben@example.org.uk']],
])('%s', (text, found) => expect(mentionsIn(text).sort()).toEqual(found.sort()))

test('a megabyte that names nobody is read before the test’s time is over', () => {
  for (const part of ['a', 'a.', "'", "'a", 'a@']) expect(mentionsIn(part.repeat(1_000_000 / part.length))).toEqual([])
})
