import { parseLine, PostflopScenario } from '../core/postflop-lines'
import { isInPosition } from '../core/seats'

/** A hand that reaches the flop, seen from the hero: the pot, his position, and whether he raised last (PFR). */
export enum PostflopScenarioType {
  SRP_IP_PFR,
  SRP_OOP_PFR,
  SRP_IP_PFC,
  SRP_OOP_PFC,
  ThreeBP_IP_PFR,
  ThreeBP_OOP_PFR,
  ThreeBP_IP_PFC,
  ThreeBP_OOP_PFC,
  FourBP_IP_PFR,
  FourBP_OOP_PFR,
  FourBP_IP_PFC,
  FourBP_OOP_PFC,
}

/** Callers keep the text beside the type: "IP", "OOP" and the rest are read off it. */
const TEXTS: Readonly<Record<PostflopScenarioType, string>> = {
  [PostflopScenarioType.SRP_IP_PFR]: 'SRP IP PFR',
  [PostflopScenarioType.SRP_OOP_PFR]: 'SRP OOP PFR',
  [PostflopScenarioType.SRP_IP_PFC]: 'SRP IP PFC',
  [PostflopScenarioType.SRP_OOP_PFC]: 'SRP OOP PFC',
  [PostflopScenarioType.ThreeBP_IP_PFR]: '3BP IP PFR',
  [PostflopScenarioType.ThreeBP_OOP_PFR]: '3BP OOP PFR',
  [PostflopScenarioType.ThreeBP_IP_PFC]: '3BP IP PFC',
  [PostflopScenarioType.ThreeBP_OOP_PFC]: '3BP OOP PFC',
  [PostflopScenarioType.FourBP_IP_PFR]: '4BP IP PFR',
  [PostflopScenarioType.FourBP_OOP_PFR]: '4BP OOP PFR',
  [PostflopScenarioType.FourBP_IP_PFC]: '4BP IP PFC',
  [PostflopScenarioType.FourBP_OOP_PFC]: '4BP OOP PFC',
}

export function scenarioTypeToString(type: PostflopScenarioType): string {
  const text = TEXTS[type]
  if (text) return text
  console.log('Unknown Scenario Type: ', type)
  return 'Unknown Scenario Type'
}

export const isSRP = (type: PostflopScenarioType): boolean => scenarioTypeToString(type).startsWith('SRP')
export const is3BP = (type: PostflopScenarioType): boolean => scenarioTypeToString(type).startsWith('3BP')
export const is4BP = (type: PostflopScenarioType): boolean => scenarioTypeToString(type).startsWith('4BP')
export const isHeroInPosition = (type: PostflopScenarioType): boolean => scenarioTypeToString(type).includes(' IP ')

export function mapTextScenarioToType(text: string): PostflopScenario {
  const scenario = Object.values(PostflopScenario).find(value => value === text)
  if (!scenario) throw new Error(`Unknown scenario: ${text}`)
  return scenario
}

const POTS = ['SRP', 'ThreeBP', 'FourBP'] as const

/** By the raises before the flop. More than three make no further kind of pot, and a pot without any is a small one. */
export function scenarioTypeOf(raises: number, heroInPosition: boolean, heroRaisedLast: boolean): PostflopScenarioType {
  const pot = POTS[Math.min(Math.max(raises, 1), POTS.length) - 1]
  return PostflopScenarioType[`${pot}_${heroInPosition ? 'IP' : 'OOP'}_${heroRaisedLast ? 'PFR' : 'PFC'}`]
}

export function mapToScenarioType(scenario: PostflopScenario): PostflopScenarioType {
  const actions = parseLine(mapTextScenarioToType(scenario))!
  const raises = actions.filter(({ action }) => action === 'Raise')
  const [hero, villain] = (['u', 'o'] as const).map(player => actions.find(({ actor }) => actor === player)!.seat)
  return scenarioTypeOf(raises.length, isInPosition(hero, villain), raises.at(-1)!.actor === 'u')
}
