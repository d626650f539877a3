import { randomUUID } from 'node:crypto'
import type { Write } from '../src/platform/documents'
import { increment } from '../src/platform/documents'
import { TestServer } from './test-server'

const PLAYERS = 20
/** In milliseconds. */
const TIME = 3000

/** How many answers the server counts while players at 20 places give them as fast as they can. */
export async function answersPerSecond(env: Record<string, string>): Promise<number> {
  const server = await TestServer.start({ ...env, PROXY: '127.0.0.1,::1' })
  const names = Array.from({ length: PLAYERS }, () => randomUUID().slice(0, 13))
  const players = await Promise.all(names.map(name => server.player(name)))
  let answers = 0
  const end = Date.now() + TIME
  const play = async (player: (typeof players)[number], place: number) => {
    const { token, account } = player.backend.session!
    const headers = {
      'content-type': 'application/json',
      authorization: `Bearer ${token}`,
      'x-forwarded-for': `192.0.2.${place}`,
    }
    for (let n = 0; Date.now() < end; n++) {
      const count = (collection: string): Write => ({
        kind: 'merge',
        collection: `preflopMistakes/${account.displayName}/${collection}`,
        id: `cash_100|${n % 20}`,
        data: { range: 'cash_100', totalHands: increment(1), correctHands: increment(n % 2) },
      })
      const commit = { id: randomUUID(), writes: [count('aggregatedPreflopStats'), count('detailedPreflopStats')] }
      const request = { method: 'POST', headers, body: JSON.stringify(commit) }
      const answer = await fetch(`${server.address}/api/documents/commit`, request)
      if (!answer.ok) throw new Error(await answer.text())
      await answer.text()
      answers++
    }
  }
  await Promise.all(players.map(play))
  await Promise.all(players.map(({ accounts }) => accounts.delete()))
  await server.remove()
  return answers / (TIME / 1000)
}
