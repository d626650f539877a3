import { RANGE_TYPES } from '../ranges/range-choice'
import { SCENARIOS, scenarioRow, type Scenario } from './scenarios'
import { FORMATS, PLAYER_COUNTS, type ContextControls, type ViewedContext } from './viewed-context'

export const mapScenarioToParam = (scenario: Scenario): string => scenarioRow(scenario).parameter

/** Older links say "3bet" or "facing_3bet" for "vs-3bet". */
export function parseScenarioParam(text: string): Scenario | undefined {
  const spelling = text.toLowerCase()
  return SCENARIOS.find(({ name, parameter }) =>
    [parameter, parameter.replace('vs-', ''), name.toLowerCase()].includes(spelling),
  )?.name
}

/** The opening size stays out of the address. */
export function addressOf(context: ViewedContext): Record<string, string | number> {
  return {
    format: context.format().toLowerCase(),
    rangeType: context.rangeType().toLowerCase(),
    players: context.players(),
    stack: context.stack(),
    scenario: mapScenarioToParam(context.scenario()),
    hero: context.yourPosition(),
    ...(context.showVillain && { villain: context.opponentPosition() }),
  }
}

/**
 * Brings an address on screen, one control after the other. The order matters: the table size resets scenario and
 * hero, a stack may reset the scenario, and the seats must fit all three. What the controls don't offer is left out.
 */
export function applyQueryParams(
  parameter: (name: string) => string | null,
  controls: ContextControls,
  context: ViewedContext,
): void {
  const text = (name: string) => parameter(name)?.toLowerCase() ?? ''
  const number = (name: string) => parseInt(text(name), 10)

  const format = FORMATS.find(option => option.toLowerCase() === text('format'))
  if (format) controls.changeFormat(format)

  const players = PLAYER_COUNTS.find(option => option === number('players'))
  if (players) controls.changePlayers(players)

  const stack = context.stacks.find(option => option === number('stack'))
  if (stack) controls.changeStack(stack)

  const typeText = text('rangeType') || text('complexity')
  const type = typeText === 'beginner' ? 'KVX' : RANGE_TYPES.find(option => option.toLowerCase() === typeText)
  if (type) controls.changeRangeType(type)

  const scenario = parseScenarioParam(text('scenario'))
  if (scenario) controls.scenarioChanged(scenario)

  const hero = context.heroSeats.find(seat => seat === parameter('hero'))
  if (hero) controls.changeYourPosition(hero)

  const villain = context.showVillain && context.villainSeats.find(seat => seat === parameter('villain'))
  if (villain) controls.changeOpponentPosition(villain)
}
