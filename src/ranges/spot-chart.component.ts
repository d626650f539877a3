import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import { getRangeCategory, parseSpot, positionPair, type PreflopScenarioKey } from '../core/spots'
import type { RangeTable, StartingHandKey } from '../core/starting-hands'
import { chartOfSpot } from './decision-chart'
import { RangeChartComponent } from './range-chart.component'

/** The chart that answers one spot, with its name over it and its colours under it. */
@Component({
  selector: 'app-spot-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [RangeChartComponent],
  template: `
    <h4>{{ category() }}, {{ seats() }}</h4>
    <app-range-chart [chart]="chart()" [marked]="marked()" />
    <div class="chart-legend">
      @if (offersRaise()) {
        <span class="raise">Raise ({{ chart().raiseSize }}%)</span>
      }
      <span class="call">Call ({{ chart().callSize }}%)</span>
      <span>Fold</span>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
    h4 {
      margin: 0;
      color: var(--text-soft);
      font: var(--regular) var(--text-s) / var(--leading-tight) var(--font);
    }
  `,
})
export class SpotChartComponent {
  readonly rangeTable = input.required<RangeTable>()
  readonly spot = input.required<PreflopScenarioKey>()
  readonly marked = input<StartingHandKey>()

  protected readonly chart = computed(() => chartOfSpot(this.rangeTable(), this.spot()))
  protected readonly category = computed(() => getRangeCategory(this.spot()))
  protected readonly seats = computed(() => positionPair(parseSpot(this.spot())!))
  protected readonly offersRaise = computed(() => parseSpot(this.spot())!.bets < 5)
}
