import { pickOne } from '../core/chance'
import type { RangeFamilyName } from '../core/range-families'
import { linesRaisedByHero } from '../core/postflop-draw'
import { isSeatName, seatsOfTable, type PlayerCount, type SeatFilter, type SeatName } from '../core/seats'
import { categoryMenu } from '../core/spot-categories'
import { getRandomFullHandScenarioText, getScenarioPreflop, isFiltered, type SpotFilter } from '../core/spot-draw'
import { betsOfCategory, opponentSeats, type PreflopScenarioCategory, type PreflopScenarioKey } from '../core/spots'
import { trainedFamily } from '../ranges/trained-family'
import { simulatorSettings, stackDepth } from '../training/simulator-options'

/** One spot to practise, from the address. It holds for every hand of the visit. */
export interface SpotOverride {
  action: PreflopScenarioCategory
  heroPos: SeatFilter
  villainPos: SeatFilter
}

/** Those of the villain's seats that a hero can meet in a spot of the category, or in a pot of its name on the flop. */
function seatsFacing(
  hero: SeatName,
  action: PreflopScenarioCategory,
  villains: readonly SeatName[],
  players: PlayerCount,
  onFlop = false,
): readonly SeatName[] {
  const bets = betsOfCategory(action)
  const isAble = (seat: SeatName) =>
    (bets ? opponentSeats(bets, hero, players).includes(seat) : seat !== hero) ||
    (onFlop && linesRaisedByHero({ action, yourPosition: hero, opponentPosition: seat }).length > 0)
  return seatsOfTable(players).filter(seat => isAble(seat) && (villains.length === 0 || villains.includes(seat)))
}

/** The table by the settings. */
export interface Table {
  players: PlayerCount
  range: RangeFamilyName
}

export const storedTable = (): Table => ({
  players: simulatorSettings.players.read(),
  range: trainedFamily.read(),
})

/** Short stacks are all in before there are that many raises. */
const isPlayed = (action: PreflopScenarioCategory, { range, players }: Table): boolean =>
  categoryMenu(stackDepth(range), players, 'Any').includes(action)

const seatsIn = (seat: SeatFilter): SeatName[] => (seat === 'Any' ? [] : [seat])

/** Nothing when the address names no spot that the table can have. A seat that it doesn't name is drawn. */
export function readSpotOverride(
  parameter: (name: 'spotAction' | 'spotHeroPos' | 'spotVillainPos') => string | null,
  table: Table,
): SpotOverride | undefined {
  const { players } = table
  const action = parameter('spotAction') as PreflopScenarioCategory
  const [heroPos, villainPos] = ([parameter('spotHeroPos'), parameter('spotVillainPos')] as const).map(
    seat => (seat ?? 'Any') as SeatFilter,
  )
  const isKnown =
    action !== 'Any' &&
    isPlayed(action, table) &&
    [heroPos, villainPos].every(seat => seat === 'Any' || isSeatName(seat))
  const heroes = seatsOfTable(players).filter(seat => heroPos === 'Any' || seat === heroPos)
  const exists = heroes.some(hero => seatsFacing(hero, action, seatsIn(villainPos), players).length > 0)
  return isKnown && exists ? { action, heroPos, villainPos } : undefined
}

/** The category and the seats that are chosen: by the address, else by the filters of the settings screen. */
function chosenSpots(table: Table, override?: SpotOverride) {
  if (override) {
    const { action, heroPos, villainPos } = override
    return { action, heroes: seatsIn(heroPos), villains: seatsIn(villainPos) }
  }
  const action = simulatorSettings.action.read()
  return {
    action: isPlayed(action, table) ? action : 'Any',
    heroes: simulatorSettings.yourPositions.read(),
    villains: simulatorSettings.opponentPositions.read(),
  } as const
}

/** Every way to draw a category and two seats from those that are chosen. */
export function allWantedSpots(table: Table, override?: SpotOverride): SpotFilter[] {
  const { action, heroes, villains } = chosenSpots(table, override)
  const { players } = table
  const stackSize = stackDepth(table.range)
  const seats = seatsOfTable(players)
  const actions = action === 'Any' ? categoryMenu(stackSize, players, 'Any').slice(1) : [action]
  const orAll = (chosen: readonly SeatName[]) => (chosen.length > 0 ? chosen : seats)
  return actions.flatMap(action =>
    orAll(heroes).flatMap(yourPosition =>
      orAll(villains).map(opponentPosition => ({ players, stackSize, action, yourPosition, opponentPosition })),
    ),
  )
}

/**
 * What the next draw has to keep to. Of several chosen seats one each is picked, so that the two can meet, before the
 * flop or on it.
 */
export function wantedSpots(table: Table, override?: SpotOverride, onFlop = false): SpotFilter {
  const { players } = table
  const { action, heroes, villains } = chosenSpots(table, override)
  const hero = pickOne(heroes.filter(seat => seatsFacing(seat, action, villains, players, onFlop).length > 0))
  const villain = pickOne(villains.length > 0 && hero ? seatsFacing(hero, action, villains, players, onFlop) : villains)
  return {
    players,
    stackSize: stackDepth(table.range),
    action,
    yourPosition: hero ?? pickOne(heroes) ?? 'Any',
    opponentPosition: villain ?? 'Any',
  }
}

/** The spot of a hand that starts before the flop. */
export const drawSpot = (wanted: SpotFilter): PreflopScenarioKey =>
  isFiltered(wanted) ? getScenarioPreflop(wanted) : getRandomFullHandScenarioText(seatsOfTable(wanted.players))
