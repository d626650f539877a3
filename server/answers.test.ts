import fastify from 'fastify'
import { expect, test } from 'vitest'
import { shapeAnswers } from './answers'

test.each([
  ['capacitor://localhost', 204, 'capacitor://localhost'],
  ['https://localhost', 204, 'https://localhost'],
  ['https://example.org', 404, undefined],
])('a page from %s gets %i when it asks whether it may ask', async (origin, status, allowed) => {
  const server = fastify()
  shapeAnswers(server)
  const { statusCode, headers } = await server.inject({ method: 'OPTIONS', url: '/api/events', headers: { origin } })
  expect([statusCode, headers['access-control-allow-origin']]).toEqual([status, allowed])
})
