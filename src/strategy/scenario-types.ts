import { parseLine, PostflopScenario } from '../core/postflop-lines'
import { isInPosition } from '../core/seats'

/** By the raises before the flop: single-raised, 3-bet and 4-bet pots. */
const POTS = ['SRP', '3BP', '4BP'] as const

/** A hand that reaches the flop, seen from the hero. */
export interface PostflopScenarioType {
  pot: (typeof POTS)[number]
  heroInPosition: boolean
  heroRaisedLast: boolean
}

/** "SRP IP PFR": the pot, the hero's position, and whether he raised last before the flop or called. */
export const scenarioTypeToString = ({ pot, heroInPosition, heroRaisedLast }: PostflopScenarioType): string =>
  `${pot} ${heroInPosition ? 'IP' : 'OOP'} ${heroRaisedLast ? 'PFR' : 'PFC'}`

export function mapTextScenarioToType(text: string): PostflopScenario {
  const scenario = Object.values(PostflopScenario).find(value => value === text)
  if (!scenario) throw new Error(`Unknown scenario: ${text}`)
  return scenario
}

/** More than three raises make no further kind of pot, and a pot without any is a small one. */
export function scenarioTypeOf(raises: number, heroInPosition: boolean, heroRaisedLast: boolean): PostflopScenarioType {
  return { pot: POTS[Math.min(Math.max(raises, 1), POTS.length) - 1], heroInPosition, heroRaisedLast }
}

/** The kind of pot that a preflop line leads to. Only tests call this. */
export function mapToScenarioType(scenario: PostflopScenario): PostflopScenarioType {
  const actions = parseLine(mapTextScenarioToType(scenario))!
  const raises = actions.filter(({ action }) => action === 'Raise')
  const [hero, villain] = (['u', 'o'] as const).map(player => actions.find(({ actor }) => actor === player)!.seat)
  return scenarioTypeOf(raises.length, isInPosition(hero, villain), raises.at(-1)!.actor === 'u')
}
