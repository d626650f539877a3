import { once } from 'node:events'
import { closeSync, existsSync, fsyncSync, openSync, readdirSync, renameSync, rmSync } from 'node:fs'
import { createConnection, createServer, type Server } from 'node:net'
import { join, relative, resolve } from 'node:path'
import { PGlite } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'
import type { Sql } from './database'

export interface EmbeddedPostgres extends Sql {
  close(): Promise<void>
}

/** PostgreSQL inside this process, with its files in a folder that no other process may open meanwhile. */
export async function openEmbeddedPostgres(folder: string): Promise<EmbeddedPostgres> {
  const lock = await takeLock(folder)
  const home = join(folder, 'database')
  if (!existsSync(home)) await create(home)
  const postgres = await start(home)
  return {
    query: (text, values) => postgres.query(text, values),
    async close() {
      await postgres.close()
      lock.close()
    },
  }
}

/** The first start can be cut short at any moment, so the files get their name when they are whole. */
async function create(home: string): Promise<void> {
  const unfinished = `${home}.new`
  rmSync(unfinished, { recursive: true, force: true })
  const postgres = await start(unfinished)
  await postgres.close()
  const entries = readdirSync(unfinished, { recursive: true }) as string[]
  for (const entry of entries) flush(join(unfinished, entry))
  renameSync(unfinished, home)
}

function flush(path: string): void {
  const file = openSync(path, 'r')
  fsyncSync(file)
  closeSync(file)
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
    const teachToFlush = ({ NODEFS }: { NODEFS: { stream_ops: object; realPath(node: object): string } }) => {
      const fsync = ({ nfd, node }: OpenFile) => {
        if (nfd === undefined) flush(NODEFS.realPath(node))
        else fsyncSync(nfd)
        return 0
      }
      Object.assign(NODEFS.stream_ops, { fsync })
    }
    const preRun = [...(emscriptenOpts.preRun as unknown[]), teachToFlush] as typeof emscriptenOpts.preRun
    return { emscriptenOpts: { ...emscriptenOpts, preRun } }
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
    connection.once('error', () => resolve(false))
    connection.once('connect', () => {
      connection.destroy()
      resolve(true)
    })
  })
}
