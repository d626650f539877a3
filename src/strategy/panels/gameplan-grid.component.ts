/*
 * Shows one chart of the gameplan as a grid of textures by bet columns. The chart input selects
 * the grid, the cell input selects what is outlined, and taps go out as an event: the component
 * keeps no selection of its own, so the parent decides what a tap changes.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core'
import type { GameplanChart } from '../required-range'
import { GAMEPLAN_GRIDS, getRangeClass, type GameplanCell } from './gameplan-grid'

/** How strong a range each board asks for, by the bets in the pot. One cell can be outlined. */
@Component({
  selector: 'app-gameplan-grid',
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './gameplan-grid.component.html',
  styleUrls: ['./gameplan-text.css', './gameplan-grid.component.css'],
})
export class GameplanGridComponent {
  readonly chart = input.required<GameplanChart>()
  readonly cell = input<GameplanCell>()
  readonly tappable = input(false)
  readonly tapped = output<GameplanCell>()

  protected readonly getRangeClass = getRangeClass

  protected readonly grid = computed(() => GAMEPLAN_GRIDS[this.chart()])

  /**
   * Without a selected cell the first comparison is undefined against a string and fails, so
   * columnKey is read only when a cell exists.
   */
  protected isHighlighted(texture: string, columnKey: string): boolean {
    const cell = this.cell()
    return cell?.texture === texture && cell.columnKey === columnKey
  }
}
