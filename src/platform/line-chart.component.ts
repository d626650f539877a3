import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core'
import { curveThrough, markedIndexes, scaleUpTo } from './line-chart'

/** A row of figures as a line over their numbers. Its place gives it a height. */
@Component({
  selector: 'app-line-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { role: 'img', '[attr.aria-label]': 'description()' },
  template: `
    <div
      class="plot"
      (pointermove)="touch($event)"
      (pointerdown)="touch($event)"
      (pointerleave)="touched.set(undefined)"
    >
      @for (tick of scale(); track tick) {
        <span class="tick" [style.bottom.%]="heightOf(tick)">{{ tick }}{{ unit() }}</span>
      }
      @for (index of labelled(); track index) {
        <span class="number" [style.left.%]="placeOf(index)">{{ index + 1 }}</span>
      }
      <svg viewBox="0 0 100 100" preserveAspectRatio="none"><path [attr.d]="curve()" /></svg>
      @for (index of points(); track index) {
        <i class="point" [style.left.%]="placeOf(index)" [style.bottom.%]="heightOf(values()[index])"></i>
      }
      @if (touchedValue() !== undefined) {
        <i class="point touched" [style.left.%]="placeOf(touched()!)" [style.bottom.%]="heightOf(touchedValue()!)"></i>
        <output [style.left.%]="placeOf(touched()!)">{{ touchedValue() }}{{ unit() }}</output>
      }
    </div>
  `,
  styleUrl: './line-chart.component.css',
})
export class LineChartComponent {
  readonly values = input.required<readonly number[]>()
  /** The upper end of the scale. By default it follows the highest value. */
  readonly top = input<number>()
  readonly unit = input('')
  /** Up to this many values each has a point of its own. A single one always has. */
  readonly pointsUpTo = input(1)

  protected readonly touched = signal<number | undefined>(undefined)
  protected readonly touchedValue = computed(() => this.values()[this.touched() ?? -1])

  protected readonly scale = computed(() => scaleUpTo(this.top() ?? Math.max(...this.values(), 1)))
  protected readonly curve = computed(() => {
    const values = this.values()
    return curveThrough(values.map((value, index) => [this.placeOf(index), 100 - this.heightOf(value)]))
  })
  protected readonly points = computed(() => {
    const { length } = this.values()
    return length <= Math.max(this.pointsUpTo(), 1) ? [...this.values().keys()] : []
  })
  protected readonly labelled = computed(() => markedIndexes(this.values().length))
  protected readonly description = computed(() => {
    const { length } = this.values()
    return `Chart of ${length} ${length === 1 ? 'value' : 'values'}, the last ${this.values()[length - 1]}${this.unit()}`
  })

  /** From the left, in percent. */
  protected placeOf(index: number): number {
    const last = this.values().length - 1
    return last > 0 ? (index / last) * 100 : 50
  }

  protected heightOf(value: number): number {
    return (value / this.scale()[this.scale().length - 1]) * 100
  }

  protected touch({ currentTarget, clientX }: PointerEvent): void {
    const { left, width } = (currentTarget as HTMLElement).getBoundingClientRect()
    const last = this.values().length - 1
    this.touched.set(Math.min(Math.max(Math.round(((clientX - left) / width) * last), 0), last))
  }
}
