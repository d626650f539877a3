import { expect, test } from 'vitest'
import { TestServer } from '../tools/testing/server'
import type { Sql } from './database'
import { openEmbeddedPostgres } from './embedded-postgres'
import { makeRoom } from './room'

test('an account has an end, and only what is its own counts', async () => {
  const server = await TestServer.start()
  const ann = await server.player('Ann')
  await server.kill('SIGTERM')
  const { postgres, close } = await openEmbeddedPostgres(server.folder)
  const { uid, email } = ann.accounts.current!
  const sql = postgres as Sql
  const insert = (collection: string, id: string) =>
    sql.query(
      `insert into documents (collection, id, data, rest, version) select $1, $2, '{ "userName": "Ann" }',
      string_agg(md5(n::text), ''), '' from generate_series(1, 1000) n`,
      [collection, id],
    )
  // So much is always measured.
  const document = { data: 'x'.repeat(1_000_000), rest: null }
  const store = () => makeRoom(sql, { id: uid, name: 'Ann', email }, [document], () => undefined, 100_000)

  for (const owner of ['Anna', 'An', 'ann', 'Bob']) await insert(`simulatorStats/${owner}/sessions`, 'a')
  for (const id of ['a', 'b', 'c']) await insert('logInfo', id)
  await insert('simulatorStats/Ann/sessions', 'a')
  await insert('userRanges/Ann/Mine', 'OpenBTN')
  await insert('scores', 'a')
  await store()
  await insert('oddsMonthlyHiScore', 'Ann')
  await expect(store()).rejects.toMatchObject({ code: 'too-much' })
  await sql.query(`delete from documents where id = 'OpenBTN'`)
  await store()
  await close()
  await server.remove()
})
