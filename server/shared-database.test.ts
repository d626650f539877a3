import { execFileSync, spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { chownSync, existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join } from 'node:path'
import pg from 'pg'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { TestServer } from '../tools/testing/server'
import { increment, type Write } from '../src/platform/documents'

/** Debian keeps the programs of each version in a folder of its own, outside the path. */
const DEBIAN = '/usr/lib/postgresql'
const folders = [
  ...(process.env['PATH'] ?? '').split(delimiter),
  ...(existsSync(DEBIAN) ? readdirSync(DEBIAN).map(version => join(DEBIAN, version, 'bin')) : []),
]
const programs = folders.find(folder => existsSync(join(folder, 'initdb')) && existsSync(join(folder, 'postgres')))
if (!programs) console.warn('There is no PostgreSQL here: several servers on one database are not tested.')

/** PostgreSQL refuses to run as root. */
const nobody = process.getuid?.() === 0 ? { uid: 65534, gid: 65534 } : {}

let folder: string
let postgres: ChildProcess

beforeAll(async () => {
  if (!programs) return
  folder = mkdtempSync(join(tmpdir(), 'tavrun-postgres-'))
  if (nobody.uid) chownSync(folder, nobody.uid, nobody.gid)
  const data = join(folder, 'data')
  execFileSync(join(programs, 'initdb'), ['-D', data, '-U', 'tavrun', '-A', 'trust', '--no-sync'], nobody)
  const options = ['-D', data, '-k', folder, '-c', 'listen_addresses=', '-c', 'fsync=off']
  postgres = spawn(join(programs, 'postgres'), options, { ...nobody, stdio: ['ignore', 'ignore', 'pipe'] })
  let log = ''
  while (!log.includes('ready to accept connections')) log += (await once(postgres.stderr!, 'data'))[0]
  postgres.stderr!.resume()
})
afterAll(async () => {
  if (!postgres) return
  postgres.kill('SIGQUIT')
  await once(postgres, 'exit')
  rmSync(folder, { recursive: true })
})

async function ask(question: string): Promise<void> {
  const client = new pg.Client({ host: folder, user: 'tavrun', database: 'postgres' })
  await client.connect()
  await client.query(question)
  await client.end()
}

/** Distributed engines know only the stricter of the two, and turn down what they can't put in an order. */
describe.runIf(programs).each(['read committed', 'serializable'])('two servers on one database, %s', isolation => {
  const database = isolation.replace(' ', '_')
  let servers: TestServer[]

  beforeAll(async () => {
    const options = encodeURIComponent(`-c default_transaction_isolation=${isolation.replace(' ', '\\ ')}`)
    const address = `host=${encodeURIComponent(folder)}&options=${options}`
    const env = { DATABASE_URL: `postgres://tavrun@/${database}?${address}` }
    servers = await Promise.all([TestServer.start(env), TestServer.start(env)])
    // They are there first, and wait for it.
    await ask(`create database ${database}`)
    await Promise.all(servers.map(server => server.ready()))
  })
  afterAll(() => Promise.all(servers.map(server => server.remove())))

  test('a player is at home on both, and neither loses a count', async () => {
    const [here, there] = servers.map(server => server.device())
    await here.accounts.create('ann@example.org', 'secret', 'Ann')
    await there.accounts.signIn('ann@example.org', 'secret')
    const collection = 'simulatorStats/Ann/counts'
    const add: Write = { kind: 'merge', collection, id: 'a', data: { n: increment(1) } }
    const writers = Array.from({ length: 50 }, (_, n) => (n % 2 ? here : there).documents.commit([add]))
    await Promise.all(writers)
    expect(await here.documents.get(collection, 'a')).toEqual({ n: 50 })
  })

  test('an account can be deleted on both at once, and leaves the boards that others look at', async () => {
    const [here, there] = servers.map(server => server.device())
    await here.accounts.create('dan@example.org', 'secret', 'Dan')
    await there.accounts.signIn('dan@example.org', 'secret')
    const collection = 'totalMonthlyHiScore'
    let shown = 0
    servers[1].device().documents.watch({ collection }, ({ length }) => (shown = length))
    await here.documents.commit([{ kind: 'set', collection, id: 'Dan', data: { userName: 'Dan', totalScore: 5 } }])
    await vi.waitUntil(() => shown === 1, 60_000)
    const session: Write = { kind: 'set', collection: 'simulatorStats/Dan/sessions', data: {} }
    for (let n = 0; n < 10; n++) await here.documents.commit(Array(500).fill(session))
    const ask = ({ backend }: typeof here) => backend.post('accounts/delete', {}).catch(error => error.code)
    expect(new Set(await Promise.all([here, there].map(ask)))).toEqual(new Set([{}, 'session-ended']))
    await vi.waitUntil(() => shown === 0, 60_000)
  })

  test('a connection that the database ends costs no commit', async () => {
    const { accounts, documents } = servers[0].device()
    await accounts.create('cid@example.org', 'secret', 'Cid')
    const collection = 'simulatorStats/Cid/counts'
    const add: Write = { kind: 'merge', collection, id: 'a', data: { n: increment(1) } }
    const commits = Array.from({ length: 50 }, () => documents.commit([add]))
    await Promise.race(commits)
    await ask(`select pg_terminate_backend(pid) from pg_stat_activity where datname = '${database}'`)
    await Promise.all(commits)
    expect(await documents.get(collection, 'a')).toEqual({ n: 50 })
  })

  test('what one server writes reaches those who watch on the other', async () => {
    const [here, there] = servers.map(server => server.device())
    const ben = here.accounts.create('ben@example.org', 'secret', 'Ben')
    const collection = 'oddsMonthlyHiScore'
    const arrived = new Promise(resolve => {
      const stop = there.documents.watch({ collection }, ([best]) => {
        if (!best) return
        stop()
        resolve(best.data)
      })
    })
    await ben
    const data = { userName: 'Ben', totalScore: 5 }
    await here.documents.commit([{ kind: 'set', collection, id: 'Ben', data }])
    expect(await arrived).toEqual(data)
  })
})
