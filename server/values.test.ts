import { expect, test } from 'vitest'
import { written } from './values'

test('many small writes to a large document copy nothing of it', () => {
  const document = { hands: { count: 1 }, text: 'x' }
  const write = (kind: 'merge' | 'update', data: object) =>
    written({ kind, collection: '', id: '', data: { ...data } }, document, new Date())
  const { hands } = document
  expect(write('merge', { hands: { count: { $increment: 1 } } })).toBe(document)
  expect(write('update', { text: 'y' })).toBe(document)
  expect(document.hands).toBe(hands)
  expect(document).toEqual({ hands: { count: 2 }, text: 'y' })
})

test('no number is longer in the database than on its way there', () => {
  const write = (n: unknown) =>
    written({ kind: 'merge', collection: '', id: '', data: { n } }, { n: 9e20 }, new Date())!['n']
  for (const n of [1e300, -1e300, { $increment: 9e20 }, { $date: 1e300 }]) expect(() => write(n)).toThrow('stored')
  expect([1e-300, 0.1, 9e20].map(write)).toEqual([0, 0.1, 9e20])
})

test('a write changes no map but the document’s own', () => {
  const data = JSON.parse('{ "__proto__": { "leaked": true } }')
  written({ kind: 'merge', collection: '', id: '', data }, {}, new Date())
  expect({}).not.toHaveProperty('leaked')
})
