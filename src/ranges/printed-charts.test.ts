import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { RANGE_FAMILIES } from '../core/range-families'

test('the page to print offers every family that has printed charts', () => {
  const page = readFileSync('src/website/printable-range-charts/index.html', 'utf8')
  const offered = [...page.matchAll(/<a href="\?table=(\w+)">(.+)<\/a>/g)].map(([, table, name]) => [table, name])
  const printed = RANGE_FAMILIES.filter(family => family.hasPrintedCharts)
  expect(offered).toEqual(printed.map(({ table, name }) => [table, name]))
})
