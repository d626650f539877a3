import { ChangeDetectionStrategy, Component, EventEmitter, Input, Output } from '@angular/core'
import { ALL_HANDS, type StartingHandKey } from '../core/starting-hands'
import type { ChartCells } from './chart-cells'

/** The 13 by 13 chart of starting hands. Its place sets `--cell` and `--cell-font`: height and text size of a cell. */
@Component({
  selector: 'app-range-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (hand of hands; track hand) {
      <button
        type="button"
        class="rangeButton"
        [class.marked]="hand === marked"
        [disabled]="!tappable"
        [style]="cells[hand]"
        (click)="tapped.emit(hand)"
      >
        {{ hand }}
      </button>
    }
  `,
  styleUrl: './range-chart.component.css',
})
export class RangeChartComponent {
  protected readonly hands = ALL_HANDS

  @Input({ required: true }) cells: ChartCells = {}
  /** The player's hand; a text that is no hand marks nothing. */
  @Input() marked = ''
  @Input() tappable = false
  @Output() readonly tapped = new EventEmitter<StartingHandKey>()
}
