import type { StackDepth } from '../core/range-families'
import type { BetCount } from '../core/spots'

interface ScenarioRow {
  name: string
  bets: BetCount
  chip: string
  /** In the address of the page. */
  parameter: string
  /** What follows the seats in the title of the chart. */
  title: string
  /** Shallower stacks are all-in before the scenario can arise. */
  leastStack: StackDepth
}

export const SCENARIOS = [
  { name: 'Unopened', bets: 1, chip: 'Open', parameter: 'open', title: 'Open', leastStack: 5 },
  { name: 'Facing_Raise', bets: 2, chip: 'vs raise', parameter: 'vs-raise', title: 'Open', leastStack: 5 },
  { name: 'Facing_3bet', bets: 3, chip: 'vs 3bet', parameter: 'vs-3bet', title: '3-bet', leastStack: 20 },
  { name: 'Facing_4bet', bets: 4, chip: 'vs 4bet', parameter: 'vs-4bet', title: '4-bet', leastStack: 40 },
  { name: 'Facing_5bet', bets: 5, chip: 'vs 5bet', parameter: 'vs-5bet', title: '5-bet', leastStack: 100 },
] as const satisfies readonly ScenarioRow[]

export type Scenario = (typeof SCENARIOS)[number]['name']

export const scenarioRow = (scenario: Scenario): ScenarioRow => SCENARIOS.find(row => row.name === scenario)!
