import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core'
import { ALL_HANDS, type StartingHandKey } from '../core/starting-hands'
import type { DecisionChart } from './decision-chart'
import { spokenCell } from './spoken-cell'

/** A coloured corner on a hand's cell: what was done with it, the more often the larger. */
export interface Corner {
  action: 'raise' | 'call' | 'fold'
  /** In px. */
  size: number
}

export type Corners = Readonly<Partial<Record<StartingHandKey, Corner>>>

const ARROWS: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -13, ArrowDown: 13 }

/** The 13 by 13 chart of starting hands. Its place sets `--cell` and `--cell-font`: height and text size of a cell. */
@Component({
  selector: 'app-range-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(keydown)': 'moveFocus($event)' },
  template: `
    <div>
      @for (hand of hands; track hand) {
        <button
          type="button"
          class="rangeButton"
          [class.marked]="hand === marked()"
          [class.faint]="corners() && !corners()![hand]"
          [disabled]="!tappable()"
          [tabIndex]="hand === focused() ? 0 : -1"
          (focus)="focused.set(hand)"
          [style]="chart().cells[hand]"
          [attr.aria-label]="spoken()[$index]"
          (click)="tapped.emit(hand)"
        >
          {{ hand }}
          @if (corners()?.[hand]; as corner) {
            <i [class]="corner.action" [style.--size.px]="corner.size"></i>
          }
        </button>
      }
    </div>
  `,
  styleUrl: './range-chart.component.css',
})
export class RangeChartComponent {
  protected readonly hands = ALL_HANDS

  readonly chart = input.required<DecisionChart>()
  /** The player's hand. */
  readonly marked = input<StartingHandKey>()
  /** Hands without one are drawn fainter. */
  readonly corners = input<Corners>()
  readonly tappable = input(false)
  /** What a screen reader says for hands that neither raise nor call. */
  readonly rest = input('fold')
  readonly tapped = output<StartingHandKey>()

  protected readonly spoken = computed(() =>
    ALL_HANDS.map(hand => spokenCell(hand, this.chart().cells[hand]!, this.rest())),
  )

  /** For the keyboard the chart is one stop, and the arrows lead from hand to hand. */
  protected readonly focused = signal(ALL_HANDS[0])

  protected moveFocus(event: KeyboardEvent): void {
    const { children } = (event.target as HTMLElement).parentElement!
    const cell = children[ALL_HANDS.indexOf(this.focused()) + ARROWS[event.key]]
    if (!cell) return
    event.preventDefault()
    ;(cell as HTMLElement).focus()
  }
}
