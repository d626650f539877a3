import { closeSync, existsSync, fsyncSync, openSync } from 'node:fs'
import { cp, open, readdir, rename, rm, statfs } from 'node:fs/promises'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { PGlite } from '@electric-sql/pglite'
import { NodeFS } from '@electric-sql/pglite/nodefs'
import { LONGEST_STATEMENT } from './database'
import { lockFolder } from './folder-lock'

/** A new database takes seconds and a gigabyte of memory to make, so the build makes an empty one, beside this file. */
const EMPTY = fileURLToPath(new URL('empty-database/', import.meta.url))

const SETTINGS = [
  'wal_sync_method=fsync',
  'shared_buffers=16MB',
  'max_wal_size=64MB',
  'min_wal_size=32MB',
  `statement_timeout=${LONGEST_STATEMENT}`,
]

export interface EmbeddedPostgres {
  readonly postgres: PGlite
  close(): Promise<void>
}

/** PostgreSQL inside this process, with its files in a folder that no other process may open meanwhile. */
export async function openEmbeddedPostgres(folder: string): Promise<EmbeddedPostgres> {
  const lock = await lockFolder(folder)
  const home = join(folder, 'database')
  if (!existsSync(home)) await copyEmpty(home)
  // By itself the embedded PostgreSQL leaves flushing to chance. Here it flushes, as a server does at every commit.
  const startParams = PGlite.defaultStartParams.filter(param => param !== '-F')
  const postgres = await PGlite.create({
    fs: new DatabaseFiles(home),
    startParams: [...startParams, ...SETTINGS.flatMap(setting => ['-c', setting])],
  }).catch(async error => {
    // It doesn't say why, and most often there is no room.
    const { bavail, bsize } = await statfs(home)
    throw new Error(`${error.message}. Its disk has ${Math.floor((bavail * bsize) / 1e6)} MB left.`)
  })
  return {
    postgres,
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

interface Machine {
  NODEFS: { stream_ops: FileOperations; realPath(node: object): string }
}

interface FileOperations {
  read(...args: unknown[]): number
  write(...args: unknown[]): number
  fsync?(file: OpenFile): number
}

type Instantiate = (
  imports: { env: { _setitimer_js(which: number, milliseconds: number): number } },
  done: (instance: WebAssembly.Instance, module: WebAssembly.Module) => void,
) => object

/**
 * Files that can be flushed. Nothing else runs while a statement does, not even the timer that should end it after its
 * time; so the clock is looked at whenever it turns to a file.
 */
class DatabaseFiles extends NodeFS {
  private alarm = Infinity
  private ring!: (which: number, now: number) => void

  override async init(...args: Parameters<NodeFS['init']>): ReturnType<NodeFS['init']> {
    const { emscriptenOpts } = await super.init(...args)
    const original = emscriptenOpts.instantiateWasm as unknown as Instantiate
    const instantiateWasm: Instantiate = (imports, done) => {
      const setTimer = imports.env._setitimer_js
      imports.env._setitimer_js = (which, milliseconds) => {
        this.alarm = milliseconds ? performance.now() + milliseconds : Infinity
        return setTimer(which, milliseconds)
      }
      return original(imports, (instance, module) => {
        this.ring = instance.exports['_emscripten_timeout'] as typeof this.ring
        done(instance, module)
      })
    }
    const preRun = [...(emscriptenOpts.preRun as unknown[]), (machine: Machine) => this.teach(machine)]
    return { emscriptenOpts: { ...emscriptenOpts, instantiateWasm, preRun } as typeof emscriptenOpts }
  }

  private teach({ NODEFS }: Machine): void {
    const operations = NODEFS.stream_ops
    const { read, write } = operations
    operations.read = (...args) => {
      this.lookAtClock()
      return read(...args)
    }
    operations.write = (...args) => {
      this.lookAtClock()
      return write(...args)
    }
    operations.fsync = ({ nfd, node }) => {
      const file = nfd ?? openSync(NODEFS.realPath(node), 'r')
      fsyncSync(file)
      if (nfd === undefined) closeSync(file)
      return 0
    }
  }

  private lookAtClock(): void {
    const now = performance.now()
    if (now < this.alarm) return
    this.alarm = Infinity
    this.ring(0, now)
  }
}
