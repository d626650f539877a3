import type { GeneralScenario } from '../strategy/action-sequence'
import type { PostflopQuestion } from './decision'

export const SITUATIONS: Readonly<Record<GeneralScenario, string>> = {
  'IP facing check': 'In Position, facing a check',
  'IP facing bet/raise': 'In Position, facing a bet',
  'OOP first to act': 'Out of Position, first to act',
  'OOP facing bet/raise': 'Out of Position, facing a bet',
  'OOP facing check': 'OOP facing check',
}

/** "BET 33%" as "Bet 33%". */
export const formatActionDisplay = (label: string): string =>
  label.toLowerCase().replace(/(^|\W)[a-z]/g, start => start.toUpperCase())

/** What the gameplan looked at. */
export const factsOf = ({
  situation,
  boardTexture,
  handType,
  betCount,
}: PostflopQuestion): [name: string, fact: string][] => [
  ['The scenario is:', SITUATIONS[situation]],
  ['The board is:', boardTexture],
  ['Your hand type is:', handType],
  ['Bets in pot postflop:', String(betCount)],
]
