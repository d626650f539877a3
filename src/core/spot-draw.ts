import { pickOne, shuffled } from './chance'
import type { RangeFamilyName } from './range-families'
import { seatsOfTable, type PlayerCount, type SeatFilter, type SeatName } from './seats'
import { drawCategory, opponentSeats, stackDepth } from './spot-categories'
import {
  ALL_SPOTS,
  betsOfCategory,
  CATEGORIES,
  parseSpot,
  spotKey,
  type BetCount,
  type PreflopScenarioCategory,
  type PreflopScenarioKey,
} from './spots'

/** The trainers' settings as a draw uses them. What isn't fixed is drawn and written back, so they tell the spot. */
export interface SpotFilter {
  players: PlayerCount
  range: RangeFamilyName
  action: PreflopScenarioCategory
  yourPosition: SeatFilter
  opponentPosition: SeatFilter
  fixedPosition: boolean
  fixedAction: boolean
  fixedSpot: boolean
}

/** The hero sits where the category drawn last is possible, and where the opponent fits, if one is chosen. */
function drawHero({ players, action, opponentPosition }: SpotFilter): SeatName {
  const seats = seatsOfTable(players)
  const bets = betsOfCategory(action)
  if (!bets) return pickOne(seats.filter(seat => seat !== opponentPosition))!
  const able = seats.filter(seat => opponentSeats(bets, seat, players).length > 0)
  const facing = able.filter(seat => (opponentSeats(bets, seat, players) as SeatFilter[]).includes(opponentPosition))
  return pickOne(facing.length > 0 ? facing : able)!
}

/** The next spot. The hero's seat follows the category of the spot before it, unless the caller has reset that. */
export function getScenarioPreflop(filter: SpotFilter): PreflopScenarioKey {
  if (!filter.fixedSpot) {
    const hero = filter.fixedPosition && filter.yourPosition !== 'Any' ? filter.yourPosition : drawHero(filter)
    filter.yourPosition = hero
    if (!filter.fixedAction) {
      filter.action = drawCategory(stackDepth(filter.range), filter.players, hero, filter.opponentPosition)
    }
  }
  return getScenarioFromPosition_Action(filter)
}

function spotsOfTable(bets: BetCount, players: PlayerCount): PreflopScenarioKey[] {
  const seats = seatsOfTable(players)
  return ALL_SPOTS.filter(key => {
    const spot = parseSpot(key)!
    return spot.bets === bets && seats.includes(spot.hero) && seats.includes(spot.opponent ?? spot.hero)
  })
}

/** A spot in place of one that can't be. The seats that were chosen for that one no longer hold the next draws. */
function useSpot(filter: SpotFilter, key: PreflopScenarioKey): PreflopScenarioKey {
  const { bets, hero, opponent } = parseSpot(key)!
  filter.action = CATEGORIES[bets]
  filter.yourPosition = hero
  filter.opponentPosition = opponent ?? filter.opponentPosition
  filter.fixedPosition = false
  filter.fixedSpot = false
  return key
}

/** The spot of the chosen seats and category, with an opponent drawn if none is chosen; another one if there is none. */
export function getScenarioFromPosition_Action(filter: SpotFilter): PreflopScenarioKey {
  const { players, action } = filter
  const bets = betsOfCategory(action)
  if (!bets) {
    console.warn('[getScenarioFromPosition_Action] Unexpected action:', action, '- returning default scenario')
    return useSpot(filter, spotsOfTable(2, players)[0])
  }
  const hero = filter.yourPosition as SeatName
  if (filter.opponentPosition === 'Any') {
    filter.opponentPosition = pickOne(opponentSeats(bets, hero, players)) ?? 'Any'
  }
  const key = spotKey({ bets, hero, opponent: filter.opponentPosition as SeatName })
  const spots = spotsOfTable(bets, players)
  if (spots.includes(key)) return key
  console.warn('[getScenarioFromPosition_Action] Invalid scenario:', key, '- falling back to random')
  return useSpot(filter, pickOne(spots)!)
}

/** With `unfiltered`, any spot of the table: the settings then stay as they are. */
export function getWeightedRandomPreflopScenarioText(filter: SpotFilter, unfiltered = false): PreflopScenarioKey {
  if (!unfiltered) return getScenarioPreflop(filter)
  return getScenarioPreflop({
    players: filter.players,
    range: filter.range,
    action: 'Any',
    yourPosition: 'Any',
    opponentPosition: 'Any',
    fixedPosition: false,
    fixedAction: false,
    fixedSpot: false,
  })
}

/** An open, or an answer to one: the start of a whole hand between two seats, given in their order of action. */
export function getRandomFullHandScenarioText(seats: readonly SeatName[]): PreflopScenarioKey {
  const [hero, other] = shuffled(seats)
  if (!hero) return 'OpenBTN'
  if (!other || seats.indexOf(hero) < seats.indexOf(other)) return spotKey({ bets: 1, hero })
  return spotKey({ bets: 2, hero, opponent: other })
}
