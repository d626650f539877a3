// The server beside the built app, and the app's files made small.
import { existsSync } from 'node:fs'
import { readdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { bundleServer } from './bundle-server.mjs'

await bundleServer('dist')

const WORTH_IT = /\.(js|css|html|svg|json|txt|bin)$/
const LARGE = 1_000_000

/** The app's texts are compressed once, here, and not for every visitor. */
async function compress(file) {
  const content = await readFile(file)
  const quality = content.length > LARGE ? 9 : 11
  const params = { [constants.BROTLI_PARAM_QUALITY]: quality, [constants.BROTLI_PARAM_SIZE_HINT]: content.length }
  await writeFile(`${file}.br`, await promisify(brotliCompress)(content, { params }))
  await writeFile(`${file}.gz`, await promisify(gzip)(content, { level: 9 }))
}

if (existsSync('dist/app')) {
  const entries = await readdir('dist/app', { recursive: true, withFileTypes: true })
  const files = entries.filter(entry => entry.isFile() && WORTH_IT.test(entry.name))
  await Promise.all(files.map(entry => compress(join(entry.parentPath, entry.name))))
}
