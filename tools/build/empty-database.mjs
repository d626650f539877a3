// An empty database for every new server. Making one takes seconds and a gigabyte of memory, copying it a moment.
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync } from 'node:fs'
import { resolve } from 'node:path'
import { PGlite } from '@electric-sql/pglite'

const { version } = JSON.parse(readFileSync('node_modules/@electric-sql/pglite/package.json', 'utf8'))
const CACHE = resolve('node_modules/.cache')
const FOLDER = resolve(CACHE, `empty-database-${version}`)

let folder

/** Answers its folder. It is made only once. */
export const emptyDatabase = () => (folder ??= find())

async function find() {
  if (existsSync(FOLDER)) return FOLDER
  mkdirSync(CACHE, { recursive: true })
  const unfinished = `${FOLDER}-${process.pid}`
  await (await PGlite.create(unfinished)).close()
  // Another test may have been quicker.
  if (existsSync(FOLDER)) rmSync(unfinished, { recursive: true })
  else renameSync(unfinished, FOLDER)
  return FOLDER
}
