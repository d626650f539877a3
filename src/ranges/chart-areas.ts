import { ALL_HANDS } from '../core/starting-hands'
import type { ChartCells } from './decision-chart'

/** What each colour covers, as paths over a drawing of 13 by 13 cells. */
export interface ChartAreas {
  readonly reached: string
  readonly raise: string
  readonly call: string
}

const rectangle = (x: number, y: number, width: number, height: number) =>
  width > 0 && height > 0 ? `M${x} ${y}h${width}v${height}h${-width}z` : ''

/**
 * On top of each cell lies what never gets to the decision; below it from left to right what raises, calls and folds
 * there. A few large areas are painted far sooner than 169 cells with colours of their own.
 */
export function areasOf(cells: ChartCells): ChartAreas {
  const areas = { reached: '', raise: '', call: '' }
  ALL_HANDS.forEach((hand, n) => {
    const { '--raise-percentage': raise, '--call-percentage': call, '--action-height': height } = cells[hand]!
    const reached = parseFloat(height) / 100
    const [x, y] = [n % 13, Math.floor(n / 13) + 1 - reached]
    areas.reached += rectangle(x, y, 1, reached)
    areas.raise += rectangle(x, y, raise, reached)
    areas.call += rectangle(x + raise, y, call, reached)
  })
  return areas
}
