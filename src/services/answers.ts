import type { RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'

export interface AnswerCounts {
  totalHands: number
  correctHands: number
}

/** In one kind of spot, and with one pair of seats: "CO", or "BTN vs CO" with the player's own seat first. */
export interface SpotAnswers extends AnswerCounts {
  scenario: PreflopScenarioCategory
  positions: string
}

/** A player's answers before the flop with one family of ranges. */
export interface Answers {
  readonly range: RangeFamilyName
  readonly spots: readonly SpotAnswers[]
}

/** What has the same name, added up. */
export function sumsBy<Name, Counts extends AnswerCounts>(
  rows: readonly Counts[],
  nameOf: (row: Counts) => Name,
): Map<Name, Counts> {
  const sums = new Map<Name, Counts>()
  for (const row of rows) {
    const { totalHands = 0, correctHands = 0 } = sums.get(nameOf(row)) ?? {}
    sums.set(nameOf(row), {
      ...row,
      totalHands: totalHands + row.totalHands,
      correctHands: correctHands + row.correctHands,
    })
  }
  return sums
}

export const addAnswer = ({ range, spots }: Answers, answer: SpotAnswers): Answers => ({
  range,
  spots: [...sumsBy([...spots, answer], ({ scenario, positions }) => `${scenario}|${positions}`).values()],
})
