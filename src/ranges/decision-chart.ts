import { getCallScenarioPreflop, getRaiseScenarioPreflop, heightRange, type PreflopScenarioKey } from '../core/spots'
import { ALL_HANDS, type HandWeights, type RangeTable, type StartingHandKey } from '../core/starting-hands'
import { sharesOf } from './preflop-decision'
import { foldSize, rangeSize } from './range-size'

/** How a chart draws the cell of one hand. The colours are those of the page's colour set. */
export interface ButtonStyle {
  /** Shares (0 to 1) of the combos that reach the decision; what is left of them folds. */
  '--raise-percentage': number
  '--call-percentage': number
  /** How much of the hand reaches the decision: "100%", "50%". */
  '--action-height': string
}

export type ChartCells = Readonly<Partial<Record<StartingHandKey, ButtonStyle>>>

const EVERY_HAND: HandWeights = Object.fromEntries(ALL_HANDS.map(hand => [hand, 1]))

/** The ranges of one decision, as a chart shows them. Each chart on screen has its own; a change is a new one. */
export class DecisionChart {
  constructor(
    readonly raise: HandWeights = {},
    readonly call: HandWeights = {},
    /** The share of each hand that gets to the decision: where the hero hasn't raised before, all of it. */
    readonly height: HandWeights = EVERY_HAND,
  ) {}

  readonly cells: ChartCells = Object.fromEntries(ALL_HANDS.map(hand => [hand, this.cellOf(hand)]))

  /** In percent of all combos. */
  get raiseSize(): number {
    return rangeSize(this.raise, this.height)
  }

  get callSize(): number {
    return rangeSize(this.call, this.height)
  }

  get foldSize(): number {
    return foldSize(this.raise, this.call, this.height)
  }

  private cellOf(hand: StartingHandKey): ButtonStyle {
    const reached = this.height[hand] ?? 0
    const [raise, call] = sharesOf(this.raise[hand], this.call[hand], reached)
    return {
      '--raise-percentage': raise,
      '--call-percentage': call,
      '--action-height': `${100 * reached}%`,
    }
  }
}

/** The names of a decision's ranges: to raise with, to call with, and what gets to it. Not every decision has them all. */
export const rangesOfSpot = (spot: PreflopScenarioKey) =>
  [getRaiseScenarioPreflop(spot), getCallScenarioPreflop(spot), heightRange(spot)] as const

/** What the hero does in a spot, by a range table. */
export function chartOfSpot(table: RangeTable, spot: PreflopScenarioKey): DecisionChart {
  const [raise, call, height] = rangesOfSpot(spot).map(key => (key ? table[key] : undefined))
  return new DecisionChart(raise, call, height)
}
