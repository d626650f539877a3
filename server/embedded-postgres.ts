import { closeSync, existsSync, fsyncSync, openSync } from 'node:fs'
import { cp, open, readdir, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { PGlite } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'
import { lockFolder } from './folder-lock'

/** A new database takes seconds and a gigabyte of memory to make, so the build makes an empty one, beside this file. */
const EMPTY = fileURLToPath(new URL('empty-database/', import.meta.url))

/** How long a statement may keep everybody else waiting. */
const LONGEST_STATEMENT = 10_000

export interface EmbeddedPostgres {
  readonly postgres: PGlite
  /** What a server would answer on its line. */
  answer(words: Uint8Array): Promise<Uint8Array>
  close(): Promise<void>
}

/** PostgreSQL inside this process, with its files in a folder that no other process may open meanwhile. */
export async function openEmbeddedPostgres(folder: string): Promise<EmbeddedPostgres> {
  const lock = await lockFolder(folder)
  const home = join(folder, 'database')
  if (!existsSync(home)) await copyEmpty(home)
  const files = new DatabaseFiles(home)
  // By itself the embedded PostgreSQL leaves flushing to chance. Here it flushes, as a server does at every commit.
  const startParams = PGlite.defaultStartParams.filter(param => param !== '-F')
  const settings = ['wal_sync_method=fsync', 'shared_buffers=16MB', 'max_wal_size=64MB', 'min_wal_size=32MB']
  const postgres = await PGlite.create({
    fs: files,
    startParams: [...startParams, ...settings.flatMap(setting => ['-c', setting])],
  })
  return {
    postgres,
    async answer(words) {
      files.deadline = performance.now() + LONGEST_STATEMENT
      const answer = await postgres.execProtocolRaw(words)
      files.deadline = Infinity
      return answer
    },
    async close() {
      await postgres.close()
      lock.close()
    },
  }
}

/** The first start can be cut short at any moment, so the files get their name when they are whole. */
async function copyEmpty(home: string): Promise<void> {
  const unfinished = `${home}.new`
  await rm(unfinished, { recursive: true, force: true })
  await cp(EMPTY, unfinished, { recursive: true })
  const flushed = async (entry: string) => {
    const file = await open(join(unfinished, entry))
    await file.sync()
    await file.close()
  }
  await Promise.all((await readdir(unfinished, { recursive: true })).map(flushed))
  await rename(unfinished, home)
}

interface OpenFile {
  /** The system's handle; folders are opened without one. */
  nfd?: number
  node: object
}

/** What is used here of the machine that PostgreSQL runs in. */
interface Machine {
  NODEFS: {
    stream_ops: { read(...args: unknown[]): number; fsync?(file: OpenFile): number }
    realPath(node: object): string
  }
  HEAPU8: Uint8Array
  /** Where PostgreSQL looks whether it shall give a statement up. */
  _InterruptPending: number
  _QueryCancelPending: number
}

/** Files that can be flushed. Nothing else runs during a statement, so its time is looked at while it reads them. */
class DatabaseFiles extends NodeFS {
  deadline = Infinity

  override async init(...args: Parameters<NodeFS['init']>): ReturnType<NodeFS['init']> {
    const { emscriptenOpts } = await super.init(...args)
    const teach = (machine: Machine) => {
      const operations = machine.NODEFS.stream_ops
      const { read } = operations
      operations.read = (...args) => {
        if (performance.now() > this.deadline) {
          this.deadline = Infinity
          machine.HEAPU8[machine._QueryCancelPending] = 1
          machine.HEAPU8[machine._InterruptPending] = 1
        }
        return read(...args)
      }
      operations.fsync = ({ nfd, node }) => {
        const file = nfd ?? openSync(machine.NODEFS.realPath(node), 'r')
        fsyncSync(file)
        if (nfd === undefined) closeSync(file)
        return 0
      }
    }
    const preRun = [...(emscriptenOpts.preRun as unknown[]), teach] as typeof emscriptenOpts.preRun
    return { emscriptenOpts: { ...emscriptenOpts, preRun } }
  }
}
