import fastify from 'fastify'
import { serveApp } from './app-files'
import { readSettings } from './settings'

const settings = readSettings(process.env)

const server = fastify()
await serveApp(server)
await server.listen({ port: settings.port, host: settings.host })
console.log(`Tavrun runs at http://localhost:${settings.port}`)

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void server.close().then(() => process.exit(0)))
}
