import { RANGE_TYPES } from '../core/range-families'
import { SCENARIOS, scenarioRow, type Scenario } from './scenarios'
import { FORMATS, PLAYER_COUNTS, type ViewedContext } from './viewed-context'

const mapScenarioToParam = (scenario: Scenario): string => scenarioRow(scenario).parameter

/** Older links say "3bet" or "facing_3bet" for "vs-3bet". */
function parseScenarioParam(text: string): Scenario | undefined {
  const spelling = text.toLowerCase()
  return SCENARIOS.find(({ name, parameter }) =>
    [parameter, parameter.replace('vs-', ''), name.toLowerCase()].includes(spelling),
  )?.name
}

/** The opening size stays out of the address. */
export function addressOf(context: ViewedContext): Record<string, string | number> {
  return {
    format: context.format.toLowerCase(),
    rangeType: context.rangeType.toLowerCase(),
    players: context.players,
    stack: context.stack,
    scenario: mapScenarioToParam(context.scenario),
    hero: context.yourPosition,
    ...(context.showVillain && { villain: context.opponentPosition }),
  }
}

type Change = (context: ViewedContext) => ViewedContext

/**
 * The changes that bring an address on screen, one after the other. The order matters: the table size resets scenario
 * and hero, a stack may reset the scenario, and the seats must fit all three. What isn't offered changes nothing.
 */
export function changesOf(parameter: (name: string) => string | null): Change[] {
  const text = (name: string) => parameter(name)?.toLowerCase() ?? ''
  const number = (name: string) => parseInt(text(name), 10)
  const typeText = (text('rangeType') || text('complexity')).replace('beginner', 'kvx')
  const scenario = parseScenarioParam(text('scenario'))

  return [
    context => context.segmentChanged('tavrun'),
    choose(
      () => FORMATS,
      format => format.toLowerCase() === text('format'),
      (context, format) => context.changeFormat(format),
    ),
    choose(
      () => PLAYER_COUNTS,
      players => players === number('players'),
      (context, players) => context.changePlayers(players),
    ),
    choose(
      context => context.stacks,
      stack => stack === number('stack'),
      (context, stack) => context.changeStack(stack),
    ),
    choose(
      () => RANGE_TYPES,
      type => type.toLowerCase() === typeText,
      (context, type) => context.changeRangeType(type),
    ),
    choose(
      context => context.scenarios,
      ({ name }) => name === scenario,
      (context, { name }) => context.scenarioChanged(name),
    ),
    choose(
      context => context.heroSeats,
      seat => seat === parameter('hero'),
      (context, seat) => context.changeYourPosition(seat),
    ),
    choose(
      context => (context.showVillain ? context.villainSeats : []),
      seat => seat === parameter('villain'),
      (context, seat) => context.changeOpponentPosition(seat),
    ),
  ]
}

const choose =
  <T>(
    offered: (context: ViewedContext) => readonly T[],
    isWanted: (option: T) => boolean,
    change: (context: ViewedContext, option: T) => ViewedContext,
  ): Change =>
  context => {
    const option = offered(context).find(isWanted)
    return option === undefined ? context : change(context, option)
  }
