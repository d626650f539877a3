import { compareHands, evaluateHand, getShowdownHandDescription, handValueToString } from '../core/made-hands'
import type { Hand } from './hand'

export interface Showdown {
  winner: 'hero' | 'villain' | 'split'
  /** What each holds, as the seats name it: "Two Pair". */
  heroBadge: string
  villainBadge: string
  /** The same in full: "Two Pair, Kings and Fives". */
  heroHand: string
  villainHand: string
}

export function showdownOf({ heroHand, villainHand, boardCards }: Hand): Showdown {
  const hero = evaluateHand(...boardCards, ...heroHand)
  const villain = evaluateHand(...boardCards, ...villainHand)
  const difference = compareHands(hero, villain)
  return {
    winner: difference === 0 ? 'split' : difference > 0 ? 'hero' : 'villain',
    heroBadge: handValueToString(hero.value),
    villainBadge: handValueToString(villain.value),
    heroHand: getShowdownHandDescription(hero),
    villainHand: getShowdownHandDescription(villain),
  }
}
