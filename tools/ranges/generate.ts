// Makes the sixteen range tables and tells which ranges have changed.
import { readFileSync, writeFileSync } from 'node:fs'
import { ALL_HANDS, type HandWeights, type RangeKey, type RangeTable } from '../../src/core/starting-hands'
import type { GameName } from './games'
import { ALL_COMBOS, combosIn, perHand, type Range } from './hands'
import { solveGame, type MixedStrategy } from './mixed-strategy'
import { fillTable, TABLES } from './tables'

const FOLDER = 'src/assets/preflopRanges'

const weightsOf = (range: Range, onlyPlayed: boolean): HandWeights =>
  Object.fromEntries(
    ALL_HANDS.map((hand, number) => [hand, range[number]]).filter(([, weight]) => weight || !onlyPlayed),
  )

const percentOf = (weights: HandWeights = {}): string =>
  ((100 * combosIn(perHand(hand => weights[ALL_HANDS[hand]] ?? 0))) / ALL_COMBOS).toFixed(1)

function changes(before: RangeTable, after: RangeTable): string[] {
  const hasChanged = (key: RangeKey) => ALL_HANDS.some(hand => (before[key]?.[hand] ?? 0) !== (after[key][hand] ?? 0))
  return Object.keys(after)
    .filter(hasChanged)
    .map(key => `  ${key}: ${percentOf(before[key])} % → ${percentOf(after[key])} %`)
}

const strategies = new Map<GameName, MixedStrategy>()
for (const plan of TABLES) {
  const strategy = strategies.get(plan.game) ?? solveGame(plan.game)
  strategies.set(plan.game, strategy)
  const ranges = [...fillTable(plan, strategy)].map(([key, range]): [RangeKey, HandWeights] => [
    key,
    weightsOf(range, plan.isShort === true && key !== 'EmptyRange'),
  ])
  const file = `${FOLDER}/${plan.name}.json`
  const changed = changes(JSON.parse(readFileSync(file, 'utf8')) as RangeTable, Object.fromEntries(ranges))
  console.log([`${plan.name}: ${changed.length} ranges changed`, ...changed].join('\n'))
  // One range a line, so that a change shows in a diff.
  const lines = ranges.map(([key, weights]) => `${JSON.stringify(key)}:${JSON.stringify(weights)}`)
  writeFileSync(file, `{\n${lines.join(',\n')}\n}\n`)
}
