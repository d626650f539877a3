import { ChangeDetectionStrategy, Component, EventEmitter, Input, Output } from '@angular/core'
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
  @Input({ required: true }) chart: GameplanChart = 'noBet'
  @Input() cell?: GameplanCell
  @Input() tappable = false
  @Output() readonly tapped = new EventEmitter<GameplanCell>()

  protected readonly getRangeClass = getRangeClass

  protected get grid() {
    return GAMEPLAN_GRIDS[this.chart]
  }

  protected isHighlighted(texture: string, columnKey: string): boolean {
    return this.cell?.texture === texture && this.cell.columnKey === columnKey
  }
}
