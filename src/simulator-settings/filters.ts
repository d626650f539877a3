import { seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'
import { betsOfCategory, opponentSeats, type PreflopScenarioCategory } from '../core/spots'

/** The spots that are wanted. Empty lists and "Any" leave all of them in. */
export interface FilterState {
  readonly yourPositions: readonly SeatName[]
  readonly opponentPositions: readonly SeatName[]
  readonly actionSelection: PreflopScenarioCategory
}

export const NO_FILTERS: FilterState = { yourPositions: [], opponentPositions: [], actionSelection: 'Any' }

export const isSameFilterState = (one: FilterState, other: FilterState): boolean =>
  one.actionSelection === other.actionSelection &&
  one.yourPositions.join() === other.yourPositions.join() &&
  one.opponentPositions.join() === other.opponentPositions.join()

/** Two seats that can meet in a spot. */
interface Pair {
  action: PreflopScenarioCategory
  heroPosition: SeatName
  villainPosition: SeatName
}

/** What the table, the ranges and the focus area leave to choose from. */
export interface Offer {
  players: PlayerCount
  /** The categories that the stack depth knows, for a seat or for any: "Any" and what follows it. */
  categories(seat?: SeatName): readonly PreflopScenarioCategory[]
  /** The spots that can start on the flop, where hands start there. */
  postflopSpots?: readonly Pair[]
}

function pairsBeforeTheFlop({ players }: Offer, action: PreflopScenarioCategory): Pair[] {
  const bets = betsOfCategory(action)!
  return seatsOfTable(players).flatMap(heroPosition =>
    opponentSeats(bets, heroPosition, players).map(villainPosition => ({ action, heroPosition, villainPosition })),
  )
}

function pairsOnTheFlop(offer: Offer, action: PreflopScenarioCategory): Pair[] {
  const known = offer.categories()
  return offer.postflopSpots!.filter(
    spot => known.includes(spot.action) && (action === 'Any' || spot.action === action),
  )
}

/** Whether each of the heroes can meet each of the villains. An empty list stands for somebody. */
function canMeet(pairs: readonly Pair[], heroes: readonly SeatName[], villains: readonly SeatName[]): boolean {
  const orSomebody = (seats: readonly SeatName[]) => (seats.length ? seats : [undefined])
  return orSomebody(heroes).every(hero =>
    orSomebody(villains).every(villain =>
      pairs.some(pair => (!hero || pair.heroPosition === hero) && (!villain || pair.villainPosition === villain)),
    ),
  )
}

export function getActionOptions(offer: Offer, filters: FilterState): PreflopScenarioCategory[] {
  const { yourPositions, opponentPositions } = filters
  return offer.categories().filter(action => {
    if (action === 'Any') return true
    if (offer.postflopSpots) return canMeet(pairsOnTheFlop(offer, action), yourPositions, opponentPositions)
    return yourPositions.every(seat => offer.categories(seat).includes(action))
  })
}

export function getHeroOptions(offer: Offer, { opponentPositions, actionSelection }: FilterState): SeatName[] {
  const seats = [...seatsOfTable(offer.players)]
  if (!offer.postflopSpots && actionSelection === 'Any') return seats
  const pairs = (offer.postflopSpots ? pairsOnTheFlop : pairsBeforeTheFlop)(offer, actionSelection)
  return seats.filter(seat => canMeet(pairs, [seat], opponentPositions))
}

/** An unopened pot has no opponent yet. */
export const hasOpponent = ({ actionSelection }: FilterState): boolean => actionSelection !== 'Unopened pot'

export function getVillainOptions(offer: Offer, filters: FilterState): SeatName[] {
  if (!hasOpponent(filters)) return []
  const { yourPositions, actionSelection } = filters
  const seats = seatsOfTable(offer.players)
  if (!offer.postflopSpots && actionSelection === 'Any') return seats.filter(seat => !yourPositions.includes(seat))
  const pairs = (offer.postflopSpots ? pairsOnTheFlop : pairsBeforeTheFlop)(offer, actionSelection)
  return seats.filter(seat => canMeet(pairs, yourPositions, [seat]))
}

/**
 * The filters without what is no longer offered: seats that the table doesn't have, then the category, then seats of the
 * hero and of the villain that don't go with the rest.
 */
export function keepOffered(offer: Offer, filters: FilterState): FilterState {
  const isAtTable = (seat: SeatName) => seatsOfTable(offer.players).includes(seat)
  const yourPositions = filters.yourPositions.filter(isAtTable)
  const opponentPositions = filters.opponentPositions.filter(isAtTable)
  const atTable = { ...filters, yourPositions, opponentPositions }
  const actionSelection = getActionOptions(offer, atTable).includes(filters.actionSelection)
    ? filters.actionSelection
    : 'Any'
  const withAction = { ...atTable, actionSelection }
  const heroes = getHeroOptions(offer, hasOpponent(withAction) ? withAction : { ...withAction, opponentPositions: [] })
  const withHeroes = { ...withAction, yourPositions: yourPositions.filter(seat => heroes.includes(seat)) }
  const villains = getVillainOptions(offer, withHeroes)
  return { ...withHeroes, opponentPositions: opponentPositions.filter(seat => villains.includes(seat)) }
}
