import { pickOne } from './chance'
import { parseLine, PostflopScenario } from './postflop-lines'
import { isWanted, type SeatName } from './seats'
import { anySpot, getScenarioPreflop, isFiltered, type SpotFilter } from './spot-draw'
import { getScenarioCategoryFromPreflopScenario, type PreflopScenarioCategory, type PreflopScenarioKey } from './spots'

/** A 5-bet is all in, and after it nobody plays a flop. */
export const supportsStandalonePostflopAction = (category: PreflopScenarioCategory): boolean =>
  category !== 'Opponent 5-bet'

/** A line that a hand from the flop on can start with, and the spot that it counts as. */
export interface PostflopFilterSpec {
  action: PreflopScenarioCategory
  scenarioText: PostflopScenario
  heroPosition: SeatName
  villainPosition: SeatName
}

/** The seat of the hero ("u") or the villain ("o") in a line. */
export function getPostflopScenarioPosition(line: string, side: 'u' | 'o'): SeatName | null {
  return parseLine(line)?.find(({ actor }) => actor === side)?.seat ?? null
}

function categoryOfLine(line: PostflopScenario): PreflopScenarioCategory {
  const [first, ...answers] = parseLine(line)!
  if (answers.length === 1) return first.actor === 'u' ? 'Unopened pot' : 'Opponent raised'
  return answers.length === 2 ? 'Opponent 3-bet' : 'Opponent 4-bet'
}

const LINES: readonly PostflopFilterSpec[] = Object.values(PostflopScenario).map(line => ({
  action: categoryOfLine(line),
  scenarioText: line,
  heroPosition: getPostflopScenarioPosition(line, 'u')!,
  villainPosition: getPostflopScenarioPosition(line, 'o')!,
}))

export const getSupportedPostflopFilterScenarios = (): readonly PostflopFilterSpec[] => LINES

/**
 * From the flop on a category names the pot, whoever made the last raise before it. The lines to a wanted pot in which
 * the hero did: no spot leads there, since in a spot he faces that raise.
 */
export const linesRaisedByHero = ({
  action,
  yourPosition,
  opponentPosition,
}: Pick<SpotFilter, 'action' | 'yourPosition' | 'opponentPosition'>): PostflopScenario[] =>
  LINES.filter(
    line =>
      line.action === action &&
      /_uRaise\w+_oCall/.test(line.scenarioText) &&
      isWanted(line.heroPosition, yourPosition) &&
      isWanted(line.villainPosition, opponentPosition),
  ).map(({ scenarioText }) => scenarioText)

const drawLine = (category: PreflopScenarioCategory): PostflopScenario | undefined =>
  pickOne(LINES.filter(({ action }) => action === category))?.scenarioText

const DRAWING_TRIES = 40

/** How a hand that starts on the flop came there, from any spot of the table. */
export function getWeightedPostflopScenarioText({
  players,
  stackSize,
}: Pick<SpotFilter, 'players' | 'stackSize'>): PostflopScenario {
  for (let tries = 0; tries < DRAWING_TRIES; tries++) {
    const spot = getScenarioPreflop(anySpot(players, stackSize))
    const line = drawLine(getScenarioCategoryFromPreflopScenario(spot))
    if (line) return line
  }
  console.warn(
    '[Postflop] Failed to resolve a supported weighted standalone scenario. Falling back to unopened-pot seed.',
  )
  return drawLine('Unopened pot')!
}

/** A wanted spot from which a hand can reach the flop; null without a wish, or without a spot. */
export function getFilteredStandalonePostflopPreflopScenarioText(filter: SpotFilter): PreflopScenarioKey | null {
  const warn = (text: string) =>
    console.warn(`[Postflop Filters] ${text}`, {
      action: filter.action,
      heroPosition: filter.yourPosition,
      villainPosition: filter.opponentPosition,
    })
  if (!isFiltered(filter)) return null
  if (!supportsStandalonePostflopAction(filter.action)) {
    warn('Current action is not available for standalone flop/postflop.')
    return null
  }
  for (let tries = 0; tries < DRAWING_TRIES; tries++) {
    const spot = getScenarioPreflop(filter)
    if (supportsStandalonePostflopAction(getScenarioCategoryFromPreflopScenario(spot))) return spot
  }
  warn('Failed to resolve a standalone postflop preflop seed from the current filters.')
  return null
}

/** Pots that are raised once and called in the big blind are played most. */
export function getScenarioWeight(line: PostflopScenario): number {
  if (/_[uo]CallBTN/.test(line)) return 5
  return { 1: 20, 2: 5 }[line.split('_').length - 1] ?? 2
}

export const getWeightedScenarios = (): PostflopScenario[] =>
  Object.values(PostflopScenario).flatMap(line => Array<PostflopScenario>(getScenarioWeight(line)).fill(line))

/** The line of a hand that the postflop trainer plays by the gameplan. */
export const getRandomScenarioHandreadingNew = (): PostflopScenario => pickOne(getWeightedScenarios())!
