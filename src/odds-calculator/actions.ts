import { seatsOfTable } from '../core/seats'
import { ALL_SPOTS, parseSpot, rangesOfSeats, type BetCount } from '../core/spots'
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
  return ALL_SPOTS.map(key => parseSpot(key)!)
    .filter(spot => spot.bets === bets && seats.includes(spot.hero) && seats.includes(spot.opponent ?? spot.hero))
    .map(({ hero, opponent }) => rangesOfSeats(bets, hero, opponent ?? '')[range])
}

const SCENARIOS: ReadonlyMap<string, readonly RangeKey[]> = new Map(
  ACTIONS.map(action => [action.name, rangesOf(action)]),
)

export const scenariosOf = (action: ActionName): readonly RangeKey[] => SCENARIOS.get(action)!

/** Which spot a range that follows an earlier raise belongs to. */
const BETS_BEFORE: Readonly<Record<string, BetCount>> = {
  'Call 3Bet': 3,
  '4Bet': 3,
  'Call 4Bet': 4,
  '5Bet': 4,
  'Call 5Bet': 5,
}

/** The earlier raise of the same player, from which a scenario's hands come. */
export function previousNode(scenario: RangeKey): RangeKey | undefined {
  const [, action, hero, opponent] = /^(.*Bet)(\w+)vs(\w+)$/.exec(scenario) ?? []
  const bets = BETS_BEFORE[action]
  return bets && rangesOfSeats(bets, hero, opponent).height
}
