import { expect, test } from 'vitest'
import { DecisionChart } from './decision-chart'
import { spokenCell } from './spoken-cell'

test('a cell tells its action, and the shares of a mixed one among the combos that get there', () => {
  const { cells } = new DecisionChart(
    { AKs: 1, A5s: 0.125 },
    { A5s: 0.25, QQ: 1 },
    { AKs: 1, A5s: 0.5, QQ: 1, '72o': 1 },
  )
  const said = (['AKs', 'QQ', '72o', 'A5s', 'KK'] as const).map(hand => spokenCell(hand, cells[hand]!))
  expect(said).toEqual([
    'AKs, raise',
    'QQ, call',
    '72o, fold',
    'A5s, raise 25%, call 50%, fold 25%',
    'KK, not in range',
  ])
})
