import { pickWeightedActionIndex } from './chance'
import type { StackDepth } from './range-families'
import { actsBefore, seatsOfTable, type PlayerCount, type SeatFilter, type SeatName } from './seats'
import { BET_COUNTS, CATEGORIES, opponentSeats, type BetCount, type PreflopScenarioCategory } from './spots'

type SeatKind = 'early' | 'bigBlind' | 'other'

/** Early seats count as first to act, unless the player asks for an opponent before them. */
function kindOf(seat: SeatName, opponent: SeatFilter): SeatKind {
  if (seat === 'BB') return 'bigBlind'
  const isEarly = seat === 'EP1' || seat === 'EP2' || seat === 'LJ'
  return isEarly && (opponent === 'Any' || !actsBefore(opponent, seat)) ? 'early' : 'other'
}

type Weights = Readonly<Partial<Record<BetCount, number>>>

/** How often a seat meets each spot, by the bets before its decision. The shorter the stacks, the fewer raises. */
const WEIGHTS: Readonly<Record<StackDepth, Readonly<Record<SeatKind, Weights>>>> = {
  100: { early: { 1: 40, 3: 12, 5: 8 }, bigBlind: { 2: 35, 4: 8 }, other: { 1: 40, 2: 25, 3: 15, 4: 10 } },
  40: { early: { 1: 40, 3: 15, 4: 10 }, bigBlind: { 2: 35, 4: 8 }, other: { 1: 40, 2: 25, 3: 15, 4: 10 } },
  20: { early: { 1: 40, 3: 12 }, bigBlind: { 2: 1 }, other: { 1: 40, 2: 25, 3: 15 } },
  10: { early: { 1: 1 }, bigBlind: { 2: 1 }, other: { 1: 40, 2: 25 } },
  5: { early: { 1: 1 }, bigBlind: { 2: 1 }, other: { 1: 55, 2: 45 } },
}

/** A chosen opponent has to sit where the spot wants him, also behind an unopened pot. */
function canMeet(bets: BetCount, hero: SeatName, opponent: SeatFilter, players: PlayerCount): boolean {
  const opponents = opponentSeats(bets, hero, players)
  return opponent === 'Any' || opponent === hero ? opponents.length > 0 : opponents.includes(opponent)
}

/** The category of a hero's next spot, against a chosen opponent or anybody. */
export function drawCategory(
  depth: StackDepth,
  players: PlayerCount,
  hero: SeatName,
  opponent: SeatFilter,
): PreflopScenarioCategory {
  const weights = WEIGHTS[depth][kindOf(hero, opponent)]
  const possible = BET_COUNTS.filter(bets => weights[bets] && canMeet(bets, hero, opponent, players))
  // Only an opponent who doesn't sit at the table leaves nothing to draw.
  if (possible.length === 0) return CATEGORIES[2]
  return CATEGORIES[possible[pickWeightedActionIndex(possible.map(bets => weights[bets]!))]]
}

/** What settings offer at a depth: for the table's first seat and the big blind their own spots, else those of any. */
export function categoryMenu(
  depth: StackDepth,
  players: PlayerCount,
  hero: SeatFilter,
): readonly PreflopScenarioCategory[] {
  const { early, bigBlind, other } = WEIGHTS[depth]
  const isFirst = hero === seatsOfTable(players)[0]
  const weights = hero === 'BB' ? bigBlind : isFirst ? early : { ...early, ...bigBlind, ...other }
  const offered = BET_COUNTS.filter(bets => weights[bets] && (hero === 'Any' || canMeet(bets, hero, 'Any', players)))
  return ['Any', ...offered.map(bets => CATEGORIES[bets])]
}
