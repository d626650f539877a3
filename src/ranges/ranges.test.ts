import { readdirSync, readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { describe, expect, test } from 'vitest'
import { RANGE_FAMILIES } from '../core/range-families'
import type { RangeKey, StartingHandKey } from '../core/starting-hands'
import { foldSize, rangeSize } from './range-size'
import { rangeTable, tableOfFamily } from './range-tables'
import { RangeService } from './range.service'

const FOLDER = 'src/assets/preflopRanges'
const files = readdirSync(FOLDER).filter(file => file.endsWith('.json'))

describe('the packed tables', () => {
  test('there is one for every family', () => {
    expect(RANGE_FAMILIES.map(family => family.table).sort()).toEqual(files.map(file => basename(file, '.json')).sort())
  })

  test.each(files)('%s holds the same (if not: node tools/pack-ranges.mjs)', file => {
    const table = rangeTable(basename(file, '.json'))
    const source = JSON.parse(readFileSync(`${FOLDER}/${file}`, 'utf8')) as typeof table
    expect(Object.keys(table)).toEqual(Object.keys(source))
    // Compared by hand: a matcher takes seconds for 45,000 weights.
    const differs = (range: RangeKey) => {
      const hands = Object.keys(source[range]) as StartingHandKey[]
      return (
        hands.length !== Object.keys(table[range]).length ||
        hands.some(hand => table[range][hand] !== source[range][hand])
      )
    }
    expect(Object.keys(source).filter(differs)).toEqual([])
  })
})

test('sizes in percent of all combos', () => {
  const { emptyRange, heightRange1 } = new RangeService()
  expect(rangeSize(heightRange1)).toBe(100.1)
  expect(rangeSize(emptyRange)).toBe(0)
  expect([rangeSize({ AA: 1 }), rangeSize({ AKs: 0.5 }), rangeSize({ AKs: 0.5, AKo: 1 })]).toEqual([0.5, 0.2, 1.1])
  expect(rangeSize({ AKo: 1, KQo: 1 }, { AKo: 0.5, KQo: 0 })).toBe(0.9)
  expect(foldSize({ AKo: 0.2 }, {}, { AKo: 0.5 })).toBe(0.3)
  expect(foldSize({ AKo: 0.6 }, {}, { AKo: 0.5 })).toBe(0)
})

describe('the range service', () => {
  test('starts with the default family; older names lead to the same tables', () => {
    const ranges = new RangeService()
    expect(ranges.selectedPreflopRange).toBe(tableOfFamily('Cash - 100 bb KVX'))
    expect(tableOfFamily('MTT - 20 bb Simple')).toBe(tableOfFamily('MTT - 20 bb KVX'))
    expect(tableOfFamily('Cash - 100 bb Simple')).not.toBe(tableOfFamily('Cash - 100 bb KVX'))
    expect(tableOfFamily('My ranges')).toBeUndefined()
  })

  test('cells show shares of what reaches the decision', () => {
    const ranges = new RangeService()
    ranges.updateButtonStyles()
    expect(Object.keys(ranges.buttonStyles)).toHaveLength(169)
    expect(ranges.buttonStyles['22']).toEqual({
      '--raise-percentage': 0,
      '--call-percentage': 0,
      '--action-height': '100%',
    })

    ranges.includedInRaiseRange = { AA: 0.25, KK: 1, QQ: 1 }
    ranges.includedInCallRange = { AA: 0.25 }
    ranges.calculatedHeightRange1 = { AA: 0.5, KK: 0 }
    ranges.updateButtonStyles()
    expect(['AA', 'KK', 'QQ'].map(hand => Object.values(ranges.buttonStyles[hand as 'AA']!))).toEqual([
      [0.5, 0.5, '50%'],
      [0, 0, '0%'],
      [0, 0, '0%'],
    ])
  })

  test('a range as a grid has suited hands right of the pairs', () => {
    const grid = new RangeService().convertRangeToGrid({ AKo: 1, T9s: 0.5, '22': 0.25 })
    expect([grid[1][0], grid[4][5], grid[12][12]]).toEqual([1, 0.5, 0.25])
    expect(grid.flat().filter(weight => weight)).toHaveLength(3)
  })
})
