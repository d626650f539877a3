import { once } from 'node:events'
import { existsSync, fsyncSync, closeSync, openSync, renameSync, rmSync } from 'node:fs'
import { createConnection, createServer, type Server } from 'node:net'
import { join, relative, resolve } from 'node:path'
import { PGlite } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'
import type { Connection, Pool } from './database'

/** PostgreSQL inside this process, with its files in a folder that no other process may open meanwhile. */
export async function openEmbeddedPostgres(folder: string): Promise<Pool> {
  const lock = await takeLock(folder)
  const home = join(folder, 'database')
  if (!existsSync(home)) await create(home)
  return new SingleConnection(await start(home), lock)
}

/** The first start can be cut short at any moment, so the files get their name when they are whole. */
async function create(home: string): Promise<void> {
  const unfinished = `${home}.new`
  rmSync(unfinished, { recursive: true, force: true })
  const postgres = await start(unfinished)
  await postgres.close()
  renameSync(unfinished, home)
}

/** By itself the embedded PostgreSQL leaves flushing to chance. Here it flushes, as a server does at every commit. */
function start(home: string): Promise<PGlite> {
  const startParams = PGlite.defaultStartParams.filter(param => param !== '-F')
  return PGlite.create({ fs: new FlushedFiles(home), startParams: [...startParams, '-c', 'wal_sync_method=fsync'] })
}

interface OpenFile {
  /** The system's handle; folders are opened without one. */
  nfd?: number
  node: object
}

class FlushedFiles extends NodeFS {
  override async init(...args: Parameters<NodeFS['init']>): ReturnType<NodeFS['init']> {
    const { emscriptenOpts } = await super.init(...args)
    const flush = (module: { NODEFS: { stream_ops: object; realPath(node: object): string } }) => {
      const { NODEFS } = module
      const fsync = ({ nfd, node }: OpenFile) => {
        const file = nfd ?? openSync(NODEFS.realPath(node), 'r')
        fsyncSync(file)
        if (nfd === undefined) closeSync(file)
        return 0
      }
      Object.assign(NODEFS.stream_ops, { fsync })
    }
    const preRun = [...(emscriptenOpts.preRun as unknown[]), flush] as typeof emscriptenOpts.preRun
    return { emscriptenOpts: { ...emscriptenOpts, preRun } }
  }
}

/** There is one connection; whoever asks for it waits for their turn. */
class SingleConnection implements Pool {
  private turn: Promise<void> = Promise.resolve()

  constructor(
    private readonly postgres: PGlite,
    private readonly lock: Server,
  ) {}

  async connect(): Promise<Connection> {
    const before = this.turn
    let release!: () => void
    this.turn = new Promise(resolve => (release = resolve))
    await before
    return { query: (text, values) => this.postgres.query(text, values), release }
  }

  async end(): Promise<void> {
    await this.postgres.close()
    this.lock.close()
  }
}

/**
 * The lock is a socket that nobody talks to: however a process ends, the system stops listening for it. The file of a
 * killed server stays, but nobody answers there.
 */
async function takeLock(folder: string): Promise<Server> {
  const absolute = resolve(folder, 'lock')
  const fromHere = relative('', absolute)
  // The system allows sockets only short paths.
  const path = fromHere.length < absolute.length ? fromHere : absolute
  if (existsSync(path)) {
    if (await answers(path)) throw new Error(`Another server is using ${resolve(folder)}.`)
    rmSync(path)
  }
  const lock = createServer(connection => connection.destroy()).listen(path)
  await once(lock, 'listening')
  return lock.unref()
}

function answers(path: string): Promise<boolean> {
  return new Promise(resolve => {
    const connection = createConnection(path)
    connection.once('connect', () => resolve(true)).once('error', () => resolve(false))
    connection.once('connect', () => connection.destroy())
  })
}
