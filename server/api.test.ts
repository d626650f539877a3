import fastify, { type FastifyInstance } from 'fastify'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DAY } from './allowance'
import { serveApi } from './api'
import { LARGEST_REQUEST } from './clients'
import { Database, type Connection } from './database'
import type { Turns } from './turns'

let server: FastifyInstance
/** What the database was asked. It knows Ann, and no documents. */
let asked: string[]

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  asked = []
  const query = async (text: string) => {
    asked.push(text)
    return { rows: [{ id: 'a', name: 'Ann', email: 'ann@example.org', commit: null }] }
  }
  const connection = { query, release: () => undefined } as Connection
  const database = new Database(Promise.resolve({ connect: async () => connection, end: async () => undefined }))
  const turns = { take: (_, work) => work() } as Turns
  server = fastify()
  const accounts = new Promise<never>(() => undefined)
  serveApi(server, { database, accounts, turns, clientOf: () => 'Ann', changed: () => undefined, dataFolder: '' })
})
afterEach(() => vi.useRealTimers())

async function commit(headers = {}, length = 0): Promise<number> {
  const payload = '{ "id": "a", "writes": [] }'.padEnd(length)
  const type = { 'content-type': 'application/json' }
  const url = '/api/documents/commit'
  return (await server.inject({ method: 'POST', url, payload, headers: { ...type, ...headers } })).statusCode
}

test('a guest may send 100 MB in a day', async () => {
  for (let sent = 0; sent < 100_000_000; sent += LARGEST_REQUEST) expect(await commit({}, LARGEST_REQUEST)).toBe(200)
  expect(await commit()).toBe(429)
  vi.advanceTimersByTime(DAY)
  expect(await commit()).toBe(200)
})

test('who plays has his sign-in renewed, once a day', async () => {
  const renewals = async () => {
    expect(await commit({ authorization: 'Bearer token' })).toBe(200)
    return asked.filter(text => text.includes('update session')).length
  }
  expect([await renewals(), await renewals()]).toEqual([1, 1])
  vi.advanceTimersByTime(DAY)
  expect(await renewals()).toBe(2)
})
