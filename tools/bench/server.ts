import { randomInt, randomUUID } from 'node:crypto'
import type { Session } from '../../src/platform/backend'
import { increment, type Write } from '../../src/platform/documents'
import { TestServer } from '../testing/server'

const PLAYERS = 20
/** In milliseconds. */
const WARM_UP = 3000
const TIME = 5000

/** What a quick player answers in the seconds that the app gathers answers for: the kind of spot, and the seats. */
const GATHERED = [
  { scenario: 'Unopened pot', positions: 'CO' },
  { scenario: 'Unopened pot', positions: 'BTN' },
  { scenario: 'Opponent raised', positions: 'BB vs BTN' },
  { scenario: 'Facing 3-bet', positions: 'CO vs SB' },
]

/** How many answers the server counts. */
export async function* server(): AsyncGenerator<[name: string, figure: string]> {
  const count = async (databaseUrl: string) => `${(await answersPerSecond(databaseUrl)).toFixed(0)}/s`
  yield ['Answers counted by the server', await count('')]
  const { DATABASE_URL } = process.env
  if (DATABASE_URL) yield ['The same on PostgreSQL', await count(DATABASE_URL)]
}

/**
 * How many it counts while players at 20 places give them as fast as they can. They travel as the app sends them: several
 * together, with a receipt that the next commit takes back.
 */
async function answersPerSecond(databaseUrl: string): Promise<number> {
  const server = await TestServer.start({ DATABASE_URL: databaseUrl, PROXY: '127.0.0.1,::1' })
  const players = await Promise.all(Array.from({ length: PLAYERS }, () => signUp(server.address)))
  const start = Date.now() + WARM_UP
  let answers = 0
  const play = async ({ name, post }: Player) => {
    const received = `simulatorStats/${name}/received`
    const counts = [
      ...count(`preflopMistakes/${name}/aggregatedPreflopStats`, ['scenario']),
      ...count(`preflopMistakes/${name}/detailedPreflopStats`, ['scenario', 'positions']),
    ]
    let last: Write[] = []
    while (Date.now() < start + TIME) {
      const id = randomUUID()
      const receipt: Write = { kind: 'set', collection: received, id, data: {} }
      await post('documents/commit', { id, writes: [...counts, receipt, ...last] })
      last = [{ kind: 'delete', collection: received, id }]
      if (Date.now() > start) answers += GATHERED.length
    }
  }
  await Promise.all(players.map(play))
  await Promise.all(players.map(({ post }) => post('accounts/delete', {})))
  await server.remove()
  return answers / (TIME / 1000)
}

type Post = <T>(path: string, body: object) => Promise<T>

interface Player {
  readonly name: string
  readonly post: Post
}

/** Each at an address of his own, as the server's limits are for each address. */
async function signUp(server: string): Promise<Player> {
  const address = `10.${randomInt(256)}.${randomInt(256)}.${randomInt(256)}`
  const headers: Record<string, string> = { 'content-type': 'application/json', 'x-forwarded-for': address }
  const post: Post = async (path, body) => {
    const response = await fetch(`${server}/api/${path}`, { method: 'POST', headers, body: JSON.stringify(body) })
    if (!response.ok) throw new Error(await response.text())
    return response.json()
  }
  const name = randomUUID().slice(0, 13)
  const form = { email: `${name}@example.org`, password: 'secret', displayName: name }
  headers['authorization'] = `Bearer ${(await post<Session>('accounts/create', form)).token}`
  return { name, post }
}

function count(collection: string, fields: ('scenario' | 'positions')[]): Write[] {
  const spots = new Set(GATHERED.map(spot => fields.map(field => spot[field]).join('|')))
  return Array.from(spots, spot => ({
    kind: 'merge',
    collection,
    id: `cash_100|${spot}`,
    data: { range: 'cash_100', spot, totalHands: increment(1), correctHands: increment(1) },
  }))
}
