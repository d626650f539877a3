import { expect, test } from 'vitest'
import type { Sql } from './database'
import { readDocuments } from './reads'

test('what is too much to read at once is refused, and not cut off', async () => {
  const found = { id: 'a', commit: '', data: '{}', rest: null }
  const finds = (count: number) => ({ query: async () => ({ rows: Array(count).fill(found) }) }) as Sql
  const read = (sql: Sql) => readDocuments(sql, undefined, { collection: 'oddsMonthlyHiScore' })
  expect((await read(finds(1))).more).toEqual([])
  await expect(read(finds(100_000))).rejects.toMatchObject({ code: 'too-much' })
})
