import { seatsOfTable } from '../core/seats'
import {
  ALL_SPOTS,
  getCallScenarioPreflop,
  getRaiseScenarioPreflop,
  heightRange,
  parseSpot,
  spotOfRange,
  type BetCount,
} from '../core/spots'
import type { RangeKey } from '../core/starting-hands'

/** What a range does, as the menu says it: the hero's raise or call in the spots of so many bets. */
const ACTIONS = [
  { name: 'Opens', bets: 1, range: 'raise' },
  { name: 'Call open', bets: 2, range: 'call' },
  { name: '3bet', bets: 2, range: 'raise' },
  { name: 'Call 3bet', bets: 3, range: 'call' },
  { name: '4bet', bets: 3, range: 'raise' },
  { name: 'Call 4bet', bets: 4, range: 'call' },
  { name: '5bet', bets: 4, range: 'raise' },
  { name: 'Call 5bet', bets: 5, range: 'call' },
] as const satisfies { name: string; bets: BetCount; range: 'raise' | 'call' }[]

export type ActionName = (typeof ACTIONS)[number]['name']

export const ALL_ACTIONS: readonly ActionName[] = ACTIONS.map(({ name }) => name)

export const isAction = (text: string): text is ActionName => (ALL_ACTIONS as readonly string[]).includes(text)

/** The ranges of an action at a table of six, the first opener's first. */
function rangesOf({ bets, range }: (typeof ACTIONS)[number]): RangeKey[] {
  const seats = seatsOfTable(6)
  return ALL_SPOTS.filter(key => {
    const spot = parseSpot(key)!
    return spot.bets === bets && seats.includes(spot.hero) && seats.includes(spot.opponent ?? spot.hero)
  }).map(key => (range === 'raise' ? getRaiseScenarioPreflop : getCallScenarioPreflop)(key)!)
}

const SCENARIOS: ReadonlyMap<string, readonly RangeKey[]> = new Map(
  ACTIONS.map(action => [action.name, rangesOf(action)]),
)

export const scenariosOf = (action: ActionName): readonly RangeKey[] => SCENARIOS.get(action)!

/** The earlier raise of the same player, from which a scenario's hands come. */
export function previousNode(scenario: RangeKey): RangeKey | undefined {
  const spot = spotOfRange(scenario)
  return spot && heightRange(spot)
}
