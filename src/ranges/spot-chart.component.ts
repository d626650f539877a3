import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import { DEFAULT_FAMILY, type RangeFamilyName } from '../core/range-families'
import {
  getCallScenarioPreflop,
  getRaiseScenarioPreflop,
  getRangeCategory,
  heightRange,
  parseSpot,
  positionPair,
  type PreflopScenarioKey,
} from '../core/spots'
import { ALL_HANDS, type HandWeights, type RangeKey } from '../core/starting-hands'
import { chartCells } from './chart-cells'
import { RangeChartComponent } from './range-chart.component'
import { rangeSize } from './range-size'
import { tableOfFamily } from './range-tables'

const EVERY_HAND: HandWeights = Object.fromEntries(ALL_HANDS.map(hand => [hand, 1]))

/** The chart that answers one spot, with its name over it and its colours under it. */
@Component({
  selector: 'app-spot-chart',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [RangeChartComponent],
  template: `
    <h4>{{ category() }}, {{ seats() }}</h4>
    <app-range-chart [cells]="cells()" [marked]="marked()" />
    <div class="chart-legend">
      @if (offersRaise()) {
        <span class="raise">Raise ({{ size(raise()) }}%)</span>
      }
      <span class="call">Call ({{ size(call()) }}%)</span>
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
      font: var(--normal) var(--text-s) / var(--leading-tight) var(--font);
    }
  `,
})
export class SpotChartComponent {
  readonly range = input.required<RangeFamilyName>()
  readonly spot = input.required<PreflopScenarioKey>()
  readonly marked = input('')

  private readonly table = computed(() => tableOfFamily(this.range()) ?? tableOfFamily(DEFAULT_FAMILY)!)
  private readonly height = computed(() => this.table()[heightRange(this.spot()) ?? ''] ?? EVERY_HAND)
  protected readonly raise = computed(() => this.weights(getRaiseScenarioPreflop(this.spot())))
  protected readonly call = computed(() => this.weights(getCallScenarioPreflop(this.spot())))
  protected readonly cells = computed(() => chartCells(this.raise(), this.call(), this.height()))
  protected readonly category = computed(() => getRangeCategory(this.spot()))
  protected readonly seats = computed(() => positionPair(parseSpot(this.spot())!))
  protected readonly offersRaise = computed(() => parseSpot(this.spot())!.bets < 5)

  protected size(range: HandWeights): number {
    return rangeSize(range, this.height())
  }

  private weights(key: RangeKey = ''): HandWeights {
    return this.table()[key] ?? {}
  }
}
