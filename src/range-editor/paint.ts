import type { StartingHandKey } from '../core/starting-hands'
import type { DecisionChart } from '../ranges/decision-chart'
import type { Actions } from './simplify'

export type EditAction = keyof Actions | 'fold'

/** As fine as the built-in ranges: of a hand that is painted "100 %" nothing is left to fold. */
const rounded = (weight: number): number => Math.round(1e9 * weight) / 1e9

/** Gives one hand an action, in this percentage of the times that it gets to the decision. */
export function paint(
  { raise, call, height }: DecisionChart,
  hand: StartingHandKey,
  action: EditAction,
  frequency: number,
): Actions {
  const weightAt = (percentage: number) => rounded((percentage / 100) * (height[hand] ?? 0))
  const weight = weightAt(frequency)
  /** The other action keeps at most what this one leaves of the hand. */
  const rest = (other = 0) => Math.min(other, weightAt(100 - frequency))
  const painted = {
    raise: { raise: weight, call: rest(call[hand]) },
    call: { raise: rest(raise[hand]), call: weight },
    fold: { raise: 0, call: 0 },
  }[action]
  return { raise: { ...raise, [hand]: painted.raise }, call: { ...call, [hand]: painted.call } }
}
