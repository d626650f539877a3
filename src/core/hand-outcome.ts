import { readStrength } from './made-hands'
import { strengthOfSeven } from './seven-cards'

/** The categories of an outcome. They follow `HandRank` from 1 on, and the royal flush has one of its own. */
export const OUTCOME_STRAIGHT_FLUSH = 9
export const OUTCOME_ROYAL_FLUSH = 10

/** A category, then the five ranks that decide within it: 13 for the ace, 1 for the deuce, 0 for an ace below it. */
export type Outcome = readonly [category: number, ...ranks: number[]]

type SevenCards = Parameters<typeof strengthOfSeven>

/** What seven different cards are worth, told in full. Only tests ask so much: the app compares strengths. */
export function getOutcome(cards: SevenCards): Outcome {
  const { value, sequence } = readStrength(strengthOfSeven(...cards))
  const category = value + 1
  const isRoyal = category === OUTCOME_STRAIGHT_FLUSH && sequence[0] === 14
  return [isRoyal ? OUTCOME_ROYAL_FLUSH : category, ...sequence.map(rank => rank - 1)]
}

/** An outcome as one number with two digits for each entry. The higher one wins. */
export const getScore = (outcome: Outcome): number => outcome.reduce((score, entry) => 100 * score + entry)
