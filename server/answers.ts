import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import type { FastifyInstance } from 'fastify'

/** The app runs its own code only, and in nobody else's frame. */
export const POLICY = "script-src 'self' 'wasm-unsafe-eval'; object-src 'none'; base-uri 'self'; frame-ancestors 'self'"

/** The phone apps bring their own pages along and ask from there. */
export const PHONE_APPS = ['capacitor://localhost', 'https://localhost']

const HEADERS = new Headers({
  'content-security-policy': POLICY,
  'x-content-type-options': 'nosniff',
  'cache-control': 'no-store',
  vary: 'accept-encoding, origin',
})

/** A shorter text isn't worth it. */
const WORTH_IT = 1000

const compress = promisify(gzip)

/** What all answers have in common. The app's own files were compressed by the build. */
export function shapeAnswers(server: FastifyInstance): void {
  // Set here, they give way to what a page or a file says of itself.
  server.addHook('onRequest', async (_, reply) => void reply.raw.setHeaders(HEADERS))
  server.addHook('onRequest', async (request, reply) => {
    const origin = request.headers.origin
    if (!origin || !PHONE_APPS.includes(origin)) return
    reply.header('access-control-allow-origin', origin)
    if (request.method !== 'OPTIONS') return
    reply.headers({ 'access-control-allow-headers': 'authorization, content-type', 'access-control-max-age': '86400' })
    await reply.code(204).send()
  })
  server.addHook('onSend', async (request, reply, content) => {
    const takesIt = /\bgzip\b/.test(`${request.headers['accept-encoding']}`)
    if (typeof content !== 'string' || content.length < WORTH_IT || !takesIt) return content
    reply.header('content-encoding', 'gzip')
    return compress(content)
  })
}
