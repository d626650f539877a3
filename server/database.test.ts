/*
 * Runs the retry loop of `Database.transaction` against a fake connection whose commits fail with
 * prepared error codes.
 */
import { expect, test } from 'vitest'
import { Database, type Connection } from './database'

test('a transaction runs again after a deadlock, and after no other fault', async () => {
  // Only a commit takes the next code: two deadlocks cost two runs, the third succeeds, and 23505
  // ends the fourth.
  const faults = ['40P01', '40P01', undefined, '23505']
  const query = async (text: string) => {
    const code = text === 'commit' && faults.shift()
    if (code) throw Object.assign(new Error(), { code })
    return { rows: [] }
  }
  const connection = { query, release: () => undefined } as Connection
  const database = new Database(Promise.resolve({ connect: async () => connection, end: async () => undefined }))
  let runs = 0
  expect(await database.transaction(async () => ++runs)).toBe(3)
  await expect(database.transaction(async () => ++runs)).rejects.toMatchObject({ code: '23505' })
  expect(runs).toBe(4)
})
