import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter(file => /\.(css|html|ts)$/.test(file) && !/\.test\.ts$|^website/.test(file))
  .map(file => ({ file, text: readFileSync(`src/${file}`, 'utf8') }))
const find = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, name]) => name)

test('styles read only names that something gives a value to', () => {
  const given = new Set(files.flatMap(({ text }) => find(text, /(?<!var\()(--[\w-]+)/g)))
  const read = files.flatMap(({ text }) => find(text, /var\((--(?!ion-)[\w-]+)/g))
  expect(read.filter(name => !given.has(name))).toEqual([])
})

/** Everything inside an element inherits its names: a second meaning of one reaches further than it is meant to. */
test('no screen gives a name of the whole app another meaning', () => {
  const tokens = new Set(find(readFileSync('src/look/tokens.css', 'utf8'), /(--[\w-]+):/g))
  const again = files
    .filter(({ file }) => file !== 'look/tokens.css')
    .flatMap(({ file, text }) => find(text, /(--[\w-]+):/g).map(name => ({ file, name })))
  expect(again.filter(({ name }) => tokens.has(name))).toEqual([
    // Of the same meaning: there, all that folds has one colour.
    { file: 'odds-calculator/oddscalculator.page.css', name: '--fold-in-range-color' },
  ])
})
