import { pickOne, shuffled } from './chance'
import type { StackDepth } from './range-families'
import { isWanted, seatsOfTable, type PlayerCount, type SeatFilter, type SeatName } from './seats'
import { drawCategory } from './spot-categories'
import {
  ALL_SPOTS,
  betsOfCategory,
  opponentSeats,
  parseSpot,
  spotKey,
  type BetCount,
  type PreflopScenarioCategory,
  type PreflopScenarioKey,
} from './spots'

/** Which spots are wanted. What is "Any" is drawn. */
export interface SpotFilter {
  players: PlayerCount
  stackSize: StackDepth
  action: PreflopScenarioCategory
  yourPosition: SeatFilter
  opponentPosition: SeatFilter
}

export const anySpot = (players: PlayerCount, stackSize: StackDepth): SpotFilter => ({
  players,
  stackSize,
  action: 'Any',
  yourPosition: 'Any',
  opponentPosition: 'Any',
})

export const isFiltered = ({ action, yourPosition, opponentPosition }: SpotFilter): boolean =>
  [action, yourPosition, opponentPosition].some(choice => choice !== 'Any')

/** The hero sits where the category is possible, and where the opponent fits, if one is chosen. */
function drawHero({ players, opponentPosition }: SpotFilter, category: PreflopScenarioCategory): SeatName {
  const seats = seatsOfTable(players)
  const bets = betsOfCategory(category)
  if (!bets) return pickOne(seats.filter(seat => seat !== opponentPosition))!
  const able = seats.filter(seat => opponentSeats(bets, seat, players).length > 0)
  const facing = able.filter(seat => (opponentSeats(bets, seat, players) as SeatFilter[]).includes(opponentPosition))
  return pickOne(facing.length > 0 ? facing : able)!
}

/** Whether the chosen seats can meet in a spot of the chosen category. */
export function hasSpot({ players, action, yourPosition, opponentPosition }: SpotFilter): boolean {
  const bets = betsOfCategory(action)
  const heroes = seatsOfTable(players).filter(seat => isWanted(seat, yourPosition))
  return !bets || heroes.some(hero => opponentSeats(bets, hero, players).some(seat => isWanted(seat, opponentPosition)))
}

function spotsOfTable(bets: BetCount, players: PlayerCount): PreflopScenarioKey[] {
  const seats = seatsOfTable(players)
  return ALL_SPOTS.filter(key => {
    const spot = parseSpot(key)!
    return spot.bets === bets && seats.includes(spot.hero) && seats.includes(spot.opponent ?? spot.hero)
  })
}

/**
 * The next spot. A trainer that asks one after the other names the category of the spot before: the hero is then drawn
 * from the seats that can have it. Chosen seats that can't have the chosen category give any spot of the category.
 */
export function getScenarioPreflop(filter: SpotFilter, previous: PreflopScenarioCategory = 'Any'): PreflopScenarioKey {
  const { players, stackSize, action, yourPosition, opponentPosition } = filter
  const hero = yourPosition === 'Any' ? drawHero(filter, action === 'Any' ? previous : action) : yourPosition
  const category = action === 'Any' ? drawCategory(stackSize, players, hero, opponentPosition) : action
  const bets = betsOfCategory(category)!
  const opponent = opponentPosition === 'Any' ? pickOne(opponentSeats(bets, hero, players)) : opponentPosition
  const key = spotKey({ bets, hero, opponent })
  const spots = spotsOfTable(bets, players)
  if (spots.includes(key)) return key
  console.warn('[getScenarioPreflop] Invalid scenario:', key, '- falling back to random')
  return pickOne(spots)!
}

/** An open, or an answer to one: the start of a whole hand between two seats, given in their order of action. */
export function getRandomFullHandScenarioText(seats: readonly SeatName[]): PreflopScenarioKey {
  const [hero, other] = shuffled(seats)
  if (!hero) return 'OpenBTN'
  if (!other || seats.indexOf(hero) < seats.indexOf(other)) return spotKey({ bets: 1, hero })
  return spotKey({ bets: 2, hero, opponent: other })
}
