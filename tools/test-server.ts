import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { cpSync, existsSync, mkdirSync, mkdtempSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { WebSocket } from 'ws'
import { openEmbeddedPostgres } from '../server/embedded-postgres'
import { ServerAccounts } from '../src/platform/accounts'
import { Backend } from '../src/platform/backend'
import type { DeviceStorage } from '../src/platform/device-storage'
import { ServerDocuments } from '../src/platform/documents'
import { bundleServer } from './bundle-server.mjs'

const { version } = JSON.parse(readFileSync('node_modules/@electric-sql/pglite/package.json', 'utf8'))
const EMPTY_DATABASE = resolve('node_modules/.cache', `database-${version}`)

/** A new database takes seconds to make and a moment to copy. */
async function newDataFolder(): Promise<string> {
  const folder = mkdtempSync(join(tmpdir(), 'tavrun-'))
  if (existsSync(EMPTY_DATABASE)) {
    cpSync(EMPTY_DATABASE, folder, { recursive: true })
    return folder
  }
  await (await openEmbeddedPostgres(folder)).close()
  const copy = `${EMPTY_DATABASE}-${process.pid}`
  cpSync(folder, copy, { recursive: true })
  // Another test may have been quicker.
  if (existsSync(EMPTY_DATABASE)) rmSync(copy, { recursive: true })
  else renameSync(copy, EMPTY_DATABASE)
  return folder
}

// Browsers have this by themselves.
Object.assign(globalThis, { WebSocket })

/** The real server in a process of its own, at a free port and with a data folder that a test can keep. */
export class TestServer {
  log = ''
  address = ''
  private process!: ChildProcess

  private constructor(
    private readonly build: string,
    readonly folder: string,
    private readonly env: Record<string, string>,
  ) {}

  static async start(env: Record<string, string> = {}): Promise<TestServer> {
    mkdirSync('test-results', { recursive: true })
    const build = mkdtempSync(resolve('test-results', 'server-'))
    mkdirSync(join(build, 'app'))
    writeFileSync(join(build, 'app', 'index.html'), 'The app')
    await bundleServer(build)
    const server = new TestServer(build, env['DATA_DIR'] ?? (await newDataFolder()), env)
    await server.run()
    return server
  }

  /** Starts the program, also again after `kill`. */
  async run(): Promise<void> {
    const env = { ...process.env, PORT: '0', DATA_DIR: this.folder, ...this.env }
    this.process = spawn(process.execPath, [join(this.build, 'server.mjs')], { env, stdio: ['ignore', 'pipe', 'pipe'] })
    this.process.stderr!.on('data', text => (this.log += text))
    this.address = await new Promise((found, failed) => {
      this.process.stdout!.on('data', text => {
        this.log += text
        const address = /http:\S+/.exec(text)
        if (address) found(address[0])
      })
      this.process.once('exit', () => failed(new Error(this.log)))
    })
  }

  /** Waits for the program to give up by itself, and fails with its last words. */
  async failure(): Promise<never> {
    if (this.process.exitCode === null) await once(this.process, 'exit')
    throw new Error(this.log)
  }

  async kill(signal: NodeJS.Signals = 'SIGKILL'): Promise<void> {
    const ended = once(this.process, 'exit')
    this.process.kill(signal)
    await ended
  }

  async remove(): Promise<void> {
    if (this.process.exitCode === null && this.process.signalCode === null) await this.kill()
    rmSync(this.build, { recursive: true })
    rmSync(this.folder, { recursive: true })
  }

  /** The app's side of the backend, as on a device that nobody has used yet. */
  device() {
    const backend = new Backend(this.address, memory())
    return { backend, accounts: new ServerAccounts(backend), documents: new ServerDocuments(backend) }
  }

  async player(name: string) {
    const device = this.device()
    await device.accounts.create(`${name}@example.org`.toLowerCase(), `secret of ${name}`, name)
    return device
  }
}

function memory(): DeviceStorage {
  const values = new Map<string, string>()
  return {
    get: key => values.get(key) ?? null,
    set: (key, value) => void values.set(key, value),
    remove: key => void values.delete(key),
  }
}
