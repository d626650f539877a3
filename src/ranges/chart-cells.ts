import { ALL_HANDS, type HandWeights, type StartingHandKey } from '../core/starting-hands'

/** How a chart shows one hand, as style variables. The colours are those of the page's colour set. */
export interface ButtonStyle {
  /** Shares (0 to 1) of the combos that reach the decision; what is left of them folds. */
  '--raise-percentage': number
  '--call-percentage': number
  /** How much of the hand reaches the decision: "100%", "50%". */
  '--action-height': string
}

export type ChartCells = Readonly<Partial<Record<StartingHandKey, ButtonStyle>>>

export function chartCells(raise: HandWeights, call: HandWeights, height: HandWeights): ChartCells {
  const cellOf = (hand: StartingHandKey): ButtonStyle => {
    const reached = height[hand] ?? 0
    const shareOf = (weight = 0) => (reached ? weight / reached : 0)
    return {
      '--raise-percentage': shareOf(raise[hand]),
      '--call-percentage': shareOf(call[hand]),
      '--action-height': `${100 * reached}%`,
    }
  }
  return Object.fromEntries(ALL_HANDS.map(hand => [hand, cellOf(hand)]))
}
