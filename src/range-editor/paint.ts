import type { StartingHandKey } from '../core/starting-hands'
import type { DecisionChart } from '../ranges/decision-chart'
import type { Actions } from './simplify'

export type EditAction = keyof Actions | 'fold'

const rounded = (weight: number): number => Math.round(1000 * weight) / 1000

/** Gives one hand an action, in this percentage of the times that it gets to the decision. */
export function paint(
  { raise, call, height }: DecisionChart,
  hand: StartingHandKey,
  action: EditAction,
  frequency: number,
): Actions {
  const weight = rounded((frequency / 100) * (height[hand] ?? 0))
  /** No hand does more than all of its combos can do. */
  const rest = (other = 0) => Math.min(other, rounded(1 - weight))
  const painted = {
    raise: { raise: weight, call: rest(call[hand]) },
    call: { raise: rest(raise[hand]), call: weight },
    fold: { raise: 0, call: 0 },
  }[action]
  return { raise: { ...raise, [hand]: painted.raise }, call: { ...call, [hand]: painted.call } }
}
