import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input, output, signal } from '@angular/core'
import { ALL_HANDS, type StartingHandKey } from '../core/starting-hands'
import { areasOf } from './chart-areas'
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

/** Between the cells. */
const LINES = Array.from({ length: 12 }, (_, n) => `M${n + 1} 0V13M0 ${n + 1}H13`).join('')

/** The 13 by 13 chart of starting hands. Its place sets `--cell` and `--cell-font`: height and text size of a cell. */
@Component({
  selector: 'app-range-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '(click)': 'tap($event)', '(focusin)': 'focused.set(handAt($event))', '(keydown)': 'moveFocus($event)' },
  template: `
    <svg viewBox="0 0 13 13" preserveAspectRatio="none" aria-hidden="true">
      <path class="reached" [attr.d]="areas().reached" />
      <path class="raise" [attr.d]="areas().raise" />
      <path class="call" [attr.d]="areas().call" />
      <path class="lines" [attr.d]="lines" [style.stroke-width.px]="lineWidth" />
    </svg>
    <div>
      @for (hand of hands; track hand) {
        <button
          type="button"
          class="rangeButton"
          [class.marked]="hand === marked()"
          [class.faint]="corners() && !corners()![hand]"
          [disabled]="!tappable()"
          [tabIndex]="hand === focused() ? 0 : -1"
          [attr.aria-label]="spoken()[$index]"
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
  protected readonly lines = LINES
  /** Whole pixels of the screen: others would be thin in one place and thick in the next. */
  protected readonly lineWidth = Math.max(1, Math.floor(devicePixelRatio)) / devicePixelRatio

  readonly chart = input.required<DecisionChart>()
  /** The player's hand. */
  readonly marked = input<StartingHandKey>()
  /** Hands without one are drawn fainter. */
  readonly corners = input<Corners>()
  readonly tappable = input(false)
  /** What a screen reader says for hands that neither raise nor call. */
  readonly rest = input('fold')
  readonly tapped = output<StartingHandKey>()

  protected readonly areas = computed(() => areasOf(this.chart().cells))

  protected readonly spoken = computed(() =>
    ALL_HANDS.map(hand => spokenCell(hand, this.chart().cells[hand]!, this.rest())),
  )

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement

  /** For the keyboard the chart is one stop, and the arrows lead from hand to hand. */
  protected readonly focused = signal(ALL_HANDS[0])

  /** One listener for all cells: 169 of them would take a tenth of the chart's making. */
  protected tap(event: Event): void {
    const hand = this.handAt(event)
    if (hand) this.tapped.emit(hand)
  }

  protected handAt({ target }: Event): StartingHandKey {
    return ALL_HANDS[this.cells.indexOf(target as HTMLElement)]
  }

  protected moveFocus(event: KeyboardEvent): void {
    const cell = this.cells[ALL_HANDS.indexOf(this.focused()) + ARROWS[event.key]]
    if (!cell) return
    event.preventDefault()
    cell.focus()
  }

  private get cells(): HTMLElement[] {
    return [...this.element.querySelectorAll('button')]
  }
}
