import { Injectable } from '@angular/core'
import { DEFAULT_FAMILY } from '../core/range-families'
import { ALL_HANDS, type HandWeights, type RangeTable } from '../core/starting-hands'
import { chartCells, type ChartCells } from './chart-cells'
import { tableOfFamily } from './range-tables'

const everyHandAt = (weight: number): HandWeights => Object.fromEntries(ALL_HANDS.map(hand => [hand, weight]))

/**
 * The range table in use, and the decision that the chart on screen shows.
 * Tables and ranges are handed out by reference and never written into: a change is a new map in its place.
 */
@Injectable({ providedIn: 'root' })
export class RangeService {
  readonly allHands = ALL_HANDS
  readonly emptyRange = everyHandAt(0)
  /** The height of a decision that no earlier raise of the hero precedes: every hand gets there. */
  readonly heightRange1 = everyHandAt(1)

  /** The decision on screen. The height is the share of each hand that gets there. */
  includedInRaiseRange = this.emptyRange
  includedInCallRange = this.emptyRange
  calculatedHeightRange1 = this.heightRange1
  /** What charts draw. It follows the three ranges above when `updateButtonStyles` is called. */
  buttonStyles: ChartCells = {}

  /** The opponent's side of the odds calculator has a decision and a table of its own. */
  includedInRaiseRangeVillain = this.emptyRange
  includedInCallRangeVillain = this.emptyRange
  calculatedHeightRange1Villain = this.heightRange1
  buttonStylesVillain: ChartCells = {}

  private selected?: RangeTable
  private selectedVillain?: RangeTable

  /** The table that trainers and tools read. A screen that needs a certain one sets it when it opens. */
  get selectedPreflopRange(): RangeTable {
    return (this.selected ??= tableOfFamily(DEFAULT_FAMILY)!)
  }
  set selectedPreflopRange(table: RangeTable) {
    this.selected = table
  }

  get selectedPreflopRangeVillain(): RangeTable {
    return (this.selectedVillain ??= tableOfFamily(DEFAULT_FAMILY)!)
  }
  set selectedPreflopRangeVillain(table: RangeTable) {
    this.selectedVillain = table
  }

  updateButtonStyles(): void {
    this.buttonStyles = chartCells(this.includedInRaiseRange, this.includedInCallRange, this.calculatedHeightRange1)
  }

  updateButtonStylesVillain(): void {
    this.buttonStylesVillain = chartCells(
      this.includedInRaiseRangeVillain,
      this.includedInCallRangeVillain,
      this.calculatedHeightRange1Villain,
    )
  }

  /** The weights row by row of the 13 by 13 grid, as the equity workers take them. */
  convertRangeToGrid(range: HandWeights): number[][] {
    return Array.from({ length: 13 }, (_, row) =>
      ALL_HANDS.slice(13 * row, 13 * (row + 1)).map(hand => range[hand] ?? 0),
    )
  }
}
