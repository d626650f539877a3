import { ALL_SEATS, seatsOfTable, type PlayerCount, type SeatName } from './seats'
import type { RangeKey } from './starting-hands'

/** "Open"+hero, or "2Bet" to "5Bet" + opponent + "vs" + hero. 152 texts in all. */
export type PreflopScenarioKey = string

export type PreflopScenarioCategory =
  'Any' | 'Unopened pot' | 'Opponent raised' | 'Opponent 3-bet' | 'Opponent 4-bet' | 'Opponent 5-bet'

/** A category as range charts show it. */
export type RangeCategory =
  'Any' | 'Unopened pot' | 'Facing a raise' | 'Facing a 3-bet' | 'Facing a 4-bet' | 'Facing an all-in 5-bet'

/** The last bet before the hero's decision; 1 is the big blind. */
export type BetCount = 1 | 2 | 3 | 4 | 5

/** A spot taken apart. */
export interface PreflopSpot {
  bets: BetCount
  hero: SeatName
  opponent?: SeatName
}

interface SpotForm {
  category: PreflopScenarioCategory
  rangeCategory: RangeCategory
  /** As the simulator words it. */
  display: string
  describe(hero: string, opponent: string): string
  dealtFrom(hero: SeatName, opponent: SeatName): RangeKey
  raise(hero: string, opponent: string): RangeKey
  call(hero: string, opponent: string): RangeKey
}

const EARLY: readonly SeatName[] = ['EP1', 'EP2', 'EP3']

/** The five forms of a spot. Everything known of the 152 keys follows from these rows. */
const FORMS: Readonly<Record<BetCount, SpotForm>> = {
  1: {
    category: 'Unopened pot',
    rangeCategory: 'Unopened pot',
    display: 'Unopened pot',
    describe: hero => `You were first to act in ${hero}`,
    dealtFrom: hero => (EARLY.includes(hero) ? 'OpenCO' : hero === 'BTN' || hero === 'SB' ? 'WideRange' : 'OpenBTN'),
    raise: hero => `Open${hero}`,
    call: hero => `Limp${hero}`,
  },
  2: {
    category: 'Opponent raised',
    rangeCategory: 'Facing a raise',
    display: 'Facing open',
    describe: (hero, opponent) => `Opponent raised in ${opponent}, you were in ${hero}`,
    dealtFrom: (hero, opponent) => (hero === 'BB' ? 'WideRange' : EARLY.includes(opponent) ? 'OpenCO' : 'OpenBTN'),
    raise: (hero, opponent) => `3Bet${hero}vs${opponent}`,
    call: (hero, opponent) => `Call${hero}vs${opponent}`,
  },
  3: {
    category: 'Opponent 3-bet',
    rangeCategory: 'Facing a 3-bet',
    display: 'Facing a 3-bet',
    describe: (hero, opponent) => `You raised in ${hero}, opponent reraised in ${opponent}`,
    dealtFrom: hero => `Open${hero}`,
    raise: (hero, opponent) => `4Bet${hero}vs${opponent}`,
    call: (hero, opponent) => `Call 3Bet${hero}vs${opponent}`,
  },
  4: {
    category: 'Opponent 4-bet',
    rangeCategory: 'Facing a 4-bet',
    display: 'Facing a 4-bet',
    describe: (hero, opponent) => `Opponent raised in ${opponent}, you reraised in ${hero}, opponent 4-bet`,
    dealtFrom: (hero, opponent) => `3Bet${hero}vs${opponent}`,
    raise: (hero, opponent) => `5Bet${hero}vs${opponent}`,
    call: (hero, opponent) => `Call 4Bet${hero}vs${opponent}`,
  },
  5: {
    category: 'Opponent 5-bet',
    rangeCategory: 'Facing an all-in 5-bet',
    display: 'Facing a 5-bet',
    describe: (hero, opponent) => `You raised in ${hero}, opponent 3-bet in ${opponent}, you 4-bet, opponent 5-bet`,
    dealtFrom: (hero, opponent) => `4Bet${hero}vs${opponent}`,
    raise: () => 'EmptyRange',
    call: (hero, opponent) => `Call 5Bet${hero}vs${opponent}`,
  },
}

export const BET_COUNTS: readonly BetCount[] = [1, 2, 3, 4, 5]

/** "Any" and the five categories, each in the place of its bets. */
export const CATEGORIES: readonly PreflopScenarioCategory[] = ['Any', ...BET_COUNTS.map(bets => FORMS[bets].category)]

export function spotKey({ bets, hero, opponent }: PreflopSpot): PreflopScenarioKey {
  return bets === 1 ? `Open${hero}` : `${bets}Bet${opponent}vs${hero}`
}

/** Two players raise in turns, so the number of bets before the hero's decision tells whether the pot is his to open. */
export const isOpener = (bets: BetCount): boolean => bets % 2 === 1

/** The seats from which an opponent brings a hero into a spot: behind him if the hero opens, before him if not. */
export function opponentSeats(bets: BetCount, hero: SeatName, players: PlayerCount): readonly SeatName[] {
  const seats = seatsOfTable(players)
  const place = seats.indexOf(hero)
  return isOpener(bets) ? seats.slice(place + 1) : seats.slice(0, place)
}

function spotsOf(bets: BetCount): PreflopSpot[] {
  if (bets === 1) return ALL_SEATS.slice(0, -1).map(hero => ({ bets, hero }))
  return ALL_SEATS.flatMap(hero => opponentSeats(bets, hero, 9).map(opponent => ({ bets, hero, opponent })))
}

const SPOTS: ReadonlyMap<PreflopScenarioKey, PreflopSpot> = new Map(
  BET_COUNTS.flatMap(spotsOf).map(spot => [spotKey(spot), spot]),
)

export const ALL_SPOTS: readonly PreflopScenarioKey[] = [...SPOTS.keys()]

/** Nothing for a text that is none of the 152 keys. */
export function parseSpot(key: PreflopScenarioKey): PreflopSpot | undefined {
  return SPOTS.get(key)
}

function name(key: PreflopScenarioKey, part: 'describe' | 'dealtFrom' | 'raise' | 'call'): string | undefined {
  const spot = parseSpot(key)
  return spot && FORMS[spot.bets][part](spot.hero, spot.opponent ?? spot.hero)
}

export const describeSpot = (key: PreflopScenarioKey): string | undefined => name(key, 'describe')
/** What the hero can hold when the spot arises. */
export const getstartingHandsPreflop = (key: PreflopScenarioKey): RangeKey | undefined => name(key, 'dealtFrom')
export const getRaiseScenarioPreflop = (key: PreflopScenarioKey): RangeKey | undefined => name(key, 'raise')
export const getCallScenarioPreflop = (key: PreflopScenarioKey): RangeKey | undefined => name(key, 'call')

/** The spot in which a hero takes a range to raise or to call with. */
export const spotOfRange = (range: RangeKey): PreflopScenarioKey | undefined =>
  ALL_SPOTS.find(key => [getRaiseScenarioPreflop(key), getCallScenarioPreflop(key)].includes(range))

/** The hero's earlier raise range, which a hand's weights are shares of. None where he hasn't raised yet. */
export function heightRange(key: PreflopScenarioKey): RangeKey | undefined {
  const bets = parseSpot(key)?.bets ?? 1
  return bets > 2 ? getstartingHandsPreflop(key) : undefined
}

const formOfPrefix = (key: PreflopScenarioKey): SpotForm =>
  FORMS[BET_COUNTS.find(bets => bets > 1 && key.startsWith(`${bets}Bet`)) ?? 1]

export const getScenarioCategoryFromPreflopScenario = (key: PreflopScenarioKey): PreflopScenarioCategory =>
  formOfPrefix(key).category
export const getScenarioDisplayActionFromPreflopScenario = (key: PreflopScenarioKey): string =>
  formOfPrefix(key).display
export const getRangeCategory = (key: PreflopScenarioKey): RangeCategory => formOfPrefix(key).rangeCategory

/** The bets of a category; none for "Any" and for texts that are no category. */
export function betsOfCategory(category: string): BetCount | undefined {
  return BET_COUNTS.find(bets => FORMS[bets].category === category)
}

/** "CO", or "BTN vs CO": the hero's seat first. */
export const positionPair = ({ hero, opponent, bets }: PreflopSpot): string =>
  bets === 1 || !opponent ? hero : `${hero} vs ${opponent}`
export const getPlayerPosition = (pair: string): string => pair.split(' vs ')[0]
export const getVillainPosition = (pair: string): string | undefined => pair.split(' vs ')[1]

/** The spot of a category between the two seats of a pair. */
export function spotOfPair(category: PreflopScenarioCategory, pair: string): PreflopScenarioKey | undefined {
  const bets = betsOfCategory(category)
  const [hero, opponent] = [getPlayerPosition(pair), getVillainPosition(pair)] as [SeatName, SeatName | undefined]
  return bets && spotKey({ bets, hero, opponent })
}
