/*
 * Bundles the answer counter for Node, imports the result and yields answers per second, with a
 * second figure when DATABASE_URL is set.
 */
import { build } from 'esbuild'
import { pathToFileURL } from 'node:url'

const FILE = 'node_modules/.cache/answers-per-second.mjs'

/** How many answers the server counts. */
export async function* server() {
  await build({
    entryPoints: ['tools/bench/answers-per-second.ts'],
    outfile: FILE,
    bundle: true,
    packages: 'external',
    platform: 'node',
    format: 'esm',
  })
  // The build has to finish first, as it writes this file.
  const { answersPerSecond } = await import(pathToFileURL(FILE).href)
  const count = async databaseUrl => `${(await answersPerSecond({ DATABASE_URL: databaseUrl })).toFixed(0)}/s`
  yield ['Answers counted by the server', await count('')]
  if (process.env.DATABASE_URL) yield ['The same on PostgreSQL', await count(process.env.DATABASE_URL)]
}
