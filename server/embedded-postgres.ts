import { existsSync } from 'node:fs'
import { cp, open, readdir, rename, rm, statfs } from 'node:fs/promises'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { PGlite } from '@electric-sql/pglite'
import { LONGEST_STATEMENT } from './database'
import { DatabaseFiles } from './database-files'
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
