// The app, the server beside it, and the app's files made small.
import { execFileSync } from 'node:child_process'
import { chmod, cp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, gzip } from 'node:zlib'
import { bundleServer } from './bundle-server.mjs'
import { emptyDatabase } from './empty-database.mjs'
import { makeFewFiles } from './few-files.mjs'

const WORTH_IT = /\.(js|css|html|svg|json|txt|bin)$/

// A few files in place of thirty: on a phone's network the first screen is there half a second sooner.
const env = { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: 'true' }
const run = (...command) => execFileSync(process.execPath, command, { stdio: 'inherit', env })
run('node_modules/@angular/cli/bin/ng.js', 'build')
await makeFewFiles('dist/app')
run('tools/run.mjs', 'articles/write.ts')
run('tools/run.mjs', 'hands/write.ts')
await bundleServer('dist')
await rm('dist/empty-database', { recursive: true, force: true })
await cp(await emptyDatabase(), 'dist/empty-database', { recursive: true })

const filesIn = async folder => {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true })
  return entries.filter(entry => entry.isFile()).map(entry => join(entry.parentPath, entry.name))
}
// The server may run as another user than the build, who may copy it but not change it.
await Promise.all((await filesIn('dist/empty-database')).map(file => chmod(file, 0o644)))

/** The app's texts are compressed once, here, and not for every visitor. */
async function compress(file) {
  const content = await readFile(file)
  await writeFile(`${file}.br`, await promisify(brotliCompress)(content))
  await writeFile(`${file}.gz`, await promisify(gzip)(content, { level: 9 }))
}

const files = (await filesIn('dist/app')).filter(file => WORTH_IT.test(file))
await Promise.all(files.map(compress))
