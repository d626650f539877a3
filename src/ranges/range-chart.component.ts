import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  ViewEncapsulation,
} from '@angular/core'
import { ALL_HANDS, type StartingHandKey } from '../core/starting-hands'
import { areasOf } from './chart-areas'
import { chartCells } from './chart-cells'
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
  // Its styles are also for the cells, which the template doesn't make.
  encapsulation: ViewEncapsulation.None,
  host: { '(click)': 'tap($event)', '(focusin)': 'keepFocus($event)', '(keydown)': 'moveFocus($event)' },
  template: `
    <svg viewBox="0 0 13 13" preserveAspectRatio="none" aria-hidden="true">
      <path class="reached" [attr.d]="areas().reached" />
      <path class="raise" [attr.d]="areas().raise" />
      <path class="call" [attr.d]="areas().call" />
      <path class="lines" [attr.d]="lines" [style.stroke-width.px]="lineWidth" />
    </svg>
  `,
  styleUrl: './range-chart.component.css',
})
export class RangeChartComponent {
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
  protected readonly lines = LINES
  /** Whole pixels of the screen: others would be thin in one place and thick in the next. */
  protected readonly lineWidth = Math.max(1, Math.floor(devicePixelRatio)) / devicePixelRatio

  private readonly cells: HTMLButtonElement[]

  constructor() {
    const cells = chartCells()
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.append(cells)
    this.cells = [...cells.querySelectorAll('button')]
    this.cells[0].tabIndex = 0

    this.follow((cell, hand) =>
      cell.setAttribute('aria-label', spokenCell(hand, this.chart().cells[hand]!, this.rest())),
    )
    this.follow(cell => (cell.disabled = !this.tappable()))
    this.follow((cell, hand) => cell.classList.toggle('marked', hand === this.marked()))
    this.follow((cell, hand) => drawCorner(cell, this.corners(), hand))
  }

  protected tap({ target }: Event): void {
    // A browser that translates puts an element of its own around the hand's name.
    const hand = ALL_HANDS[this.cells.findIndex(cell => cell.contains(target as Node))]
    if (hand) this.tapped.emit(hand)
  }

  /** For the keyboard the chart is one stop, and the arrows lead from hand to hand. */
  protected keepFocus({ target }: Event): void {
    for (const cell of this.cells) cell.tabIndex = cell === target ? 0 : -1
  }

  protected moveFocus(event: KeyboardEvent): void {
    const cell = this.cells[this.cells.indexOf(event.target as HTMLButtonElement) + ARROWS[event.key]]
    if (!cell) return
    event.preventDefault()
    cell.focus()
  }

  /** Brings every cell up to date, now and whenever something changes that `show` reads. */
  private follow(show: (cell: HTMLButtonElement, hand: StartingHandKey) => void): void {
    effect(() => this.cells.forEach((cell, n) => show(cell, ALL_HANDS[n])))
  }
}

function drawCorner(cell: HTMLElement, corners: Corners | undefined, hand: StartingHandKey): void {
  const corner = corners?.[hand]
  cell.classList.toggle('faint', corners !== undefined && !corner)
  cell.classList.toggle('cornered', corner !== undefined)
  cell.querySelector('i')?.remove()
  if (!corner) return
  const drawn = document.createElement('i')
  drawn.className = corner.action
  drawn.style.setProperty('--size', `${corner.size}px`)
  cell.append(drawn)
}
