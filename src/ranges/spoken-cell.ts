import { inPercent } from '../core/percent'
import type { StartingHandKey } from '../core/starting-hands'
import type { ButtonStyle } from './decision-chart'

/** What a screen reader says for a chart's cell: "AKs, raise", "A5s, raise 25%, fold 75%". */
export function spokenCell(hand: StartingHandKey, cell: ButtonStyle, rest = 'fold'): string {
  if (cell['--action-height'] === '0%') return `${hand}, not in range`
  const raise = inPercent(cell['--raise-percentage'])
  const call = inPercent(cell['--call-percentage'])
  const shares = Object.entries({ raise, call, [rest]: 100 - raise - call }).filter(([, share]) => share > 0)
  const actions = shares.map(([action, share]) => (shares.length > 1 ? `${action} ${share}%` : action))
  return [hand, ...actions].join(', ')
}
