import { expect, test } from 'vitest'
import { TestServer } from '../tools/testing/server'
import { Database, type Connection } from './database'
import { openEmbeddedPostgres } from './embedded-postgres'
import { renewSession } from './players'
import { tidy } from './tidying'

const document = (collection: string) => (id: string, time: string) =>
  `insert into documents (collection, id, data, version, written) values ('${collection}', '${id}', '{}', '', ${time})`

/** What has an end, and how a row comes in that reaches it at that time. */
const ENDS: Record<string, [end: string, insert: (id: string, time: string) => string]> = {
  commit: [
    `now() - interval '1 day'`,
    (id, time) => `insert into commits (id, ids, collections, time) values ('${id}', '[]', '{}', ${time})`,
  ],
  'best of the month': [`date_trunc('month', now(), 'UTC')`, document('oddsMonthlyHiScore')],
  session: [
    'now()',
    (id, time) => `insert into session (id, token, "userId", "expiresAt", "createdAt", "updatedAt")
      select '${id}', '${id}', id, ${time}, now(), now() from "user"`,
  ],
  'link in a letter': [
    'now()',
    (id, time) => `insert into verification (id, identifier, value, "expiresAt", "createdAt", "updatedAt")
      values ('${id}', '${id}', '', ${time}, now(), now())`,
  ],
  'address of a client': [
    `now() - interval '1 minute'`,
    (id, time) => `insert into "rateLimit" (id, key, count, "lastRequest")
      values ('${id}', '${id}', 1, extract(epoch from ${time}) * 1000)`,
  ],
  event: [
    `now() - interval '90 days'`,
    (id, time) => `insert into events (service, name, properties, time, received)
      values ('usage', '${id}', '{}', now(), ${time})`,
  ],
  message: [`now() - interval '90 days'`, document('logInfo')],
  'failed write': [`now() - interval '90 days'`, document('writeErrors')],
}

const ROWS = `select id from documents union all select id from commits union all select id from session
  union all select id from verification union all select id from "rateLimit" union all select name from events`

test('what has served its time goes, and all else stays; who plays stays signed in', async () => {
  const server = await TestServer.start()
  await server.player('Ann')
  await server.kill('SIGTERM')
  const { postgres, close } = await openEmbeddedPostgres(server.folder)
  const connection = {
    query: (text: string, values?: unknown[]) => postgres.query(text, values),
    release: () => undefined,
  } as Connection
  const database = new Database(Promise.resolve({ connect: async () => connection, end: close }))
  const rows = async () => (await database.query<{ id: string }>(ROWS)).rows.map(({ id }) => id)
  await database.query('delete from "rateLimit"')
  const before = await rows()

  for (const [what, [end, insert]] of Object.entries(ENDS)) {
    await database.query(insert(`old ${what}`, `${end} - interval '10 minutes'`))
    await database.query(insert(`young ${what}`, `${end} + interval '10 minutes'`))
  }
  await database.query(document('simulatorStats/Ann/sessions')('a session', `now() - interval '10 years'`))
  await database.query(document('newsletterSubscribers')('a subscriber', `now() - interval '10 years'`))
  const left = [...before, ...Object.keys(ENDS).map(what => `young ${what}`), 'a session', 'a subscriber']
  await tidy(database)
  expect((await rows()).sort()).toEqual(left.sort())

  await renewSession(database, 'young session')
  const renewed = `select from session where token = 'young session' and "expiresAt" > now() + interval '11 months'`
  expect((await database.query(renewed)).rows).toHaveLength(1)

  for (const insert of [ENDS['event'][1], document('logInfo')]) {
    for (const id of ['second', 'last']) await database.query(insert(id, 'now()'))
  }
  await tidy(database, 1, 1)
  expect((await rows()).filter(id => /message|event|second|last/.test(id))).toEqual([
    'second',
    'last',
    'second',
    'last',
  ])
  await database.close()
  await server.remove()
})
