import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import { ALL_HANDS, type StartingHandKey } from '../core/starting-hands'
import type { DecisionChart } from './decision-chart'

/** The 13 by 13 chart of starting hands. Its place sets `--cell` and `--cell-font`: height and text size of a cell. */
@Component({
  selector: 'app-range-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (hand of hands; track hand) {
      <button
        type="button"
        class="rangeButton"
        [class.marked]="hand === marked()"
        [disabled]="!tappable()"
        [style]="chart().cells[hand]"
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

  readonly chart = input.required<DecisionChart>()
  /** The player's hand. */
  readonly marked = input<StartingHandKey>()
  readonly tappable = input(false)
  readonly tapped = output<StartingHandKey>()
}
