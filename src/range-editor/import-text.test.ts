import { expect, test } from 'vitest'
import { parseRange } from './import-text'

test.each([
  ['AA, KK, AKs', { AA: 1, KK: 1, AKs: 1 }],
  ['AA, AKs, AKo:0.5, QJs : .25,\n22:1e-1,', { AA: 1, AKs: 1, AKo: 0.5, QJs: 0.25, '22': 0.1 }],
  ['AKo:0.5, AKo:0.25', { AKo: 0.25 }],
  ['AsAh:1, AsAd:0, 7c2d:0.3,\n7h7c: 1', { AA: 0.5, '72o': 0.3, '77': 1 }],
  ['AhKh:1, AsKs:0, AdKd:0,', { AKs: 0.3333 }],
])('"%s" is read', (text, range) => {
  expect(parseRange(text)).toEqual(range)
})

test.each([
  [' ', /no hand/],
  ['AA\nKK', /AA\nKK. Expected format like AA/],
  ['AA, xyz', /xyz. Expected/],
  ['AA\n'.repeat(50), /: (AA\n){10}…. Expected/],
  ['aks', /aks. Expected/],
  ['AK', /AK. Expected/],
  ['78o', /78o. Expected/],
  ['AA:half', /hand AA. Weight should be a number/],
  ['AA:', /should be a number/],
  ['AA:0.5:1', /should be a number/],
  ['AA:2', /between 0 and 1/],
  ['AA:-1', /between 0 and 1/],
  ['AsAh:1, AKo:1', /AKo. Expected format like 8d8c/],
  ['AsAh:1\nKsKh:1', /should be a number/],
  ['6d6c:0.3, AsKh', /AsKh. Weight should be a number/],
])('"%s" is refused', (text, reason) => {
  expect(() => parseRange(text)).toThrow(reason)
})
