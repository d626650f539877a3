import { readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { rolldown } from 'rolldown'

/** From how many screens on a part counts as everybody's. */
const SHARED_BY = 3

/** A module and all that it brings along, without what the app starts with. */
async function withImports(file, start, known = new Set()) {
  if (file === start || known.has(file)) return known
  known.add(file)
  const code = await readFile(file, 'utf8')
  for (const [, name] of code.matchAll(/(?:from|import)\s*["'`]\.\/([^"'`]+)["'`]/g)) {
    await withImports(resolve(file, '..', name), start, known)
  }
  return known
}

/**
 * Screens share so many parts that each would be thirty files, and on a phone's network every file costs time of its
 * own. So the lobby's code becomes one, which the page names from the start, and what several screens share another.
 */
export async function makeFewFiles(folder) {
  const scripts = (await readdir(folder)).filter(file => /^(main|chunk)-.*\.js$/.test(file))
  const main = scripts.find(file => file.startsWith('main'))
  const start = resolve(folder, main)
  const [, page] = /import\([^)]*?([\w-]+\.js).\)\.then\(\w+=>\w+\.Tab1Page\)/.exec(await readFile(start, 'utf8')) ?? []
  if (!page) throw new Error('The code of the lobby was not found')
  const lobby = await withImports(resolve(folder, page), start)

  const app = await rolldown({ input: start, treeshake: false, preserveEntrySignatures: 'allow-extension' })
  const { output } = await app.generate({
    minify: true,
    entryFileNames: 'main-[hash].js',
    chunkFileNames: 'chunk-[hash].js',
    codeSplitting: {
      includeDependenciesRecursively: false,
      groups: [
        { name: 'lobby', test: file => lobby.has(file) },
        { name: 'shared', test: file => file !== start && !lobby.has(file), minShareCount: SHARED_BY },
      ],
    },
  })
  await Promise.all(scripts.map(file => rm(join(folder, file))))
  await Promise.all(output.map(({ fileName, code }) => writeFile(join(folder, fileName), code)))

  const index = join(folder, 'index.html')
  const html = (await readFile(index, 'utf8'))
    .replace(main, output.find(({ isEntry }) => isEntry).fileName)
    .replace(
      '</head>',
      `<link rel="modulepreload" href="${output.find(({ name }) => name === 'lobby').fileName}"></head>`,
    )
  await writeFile(index, html)
}
