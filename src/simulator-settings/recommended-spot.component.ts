/*
 * Draws one recommended spot: a sentence on why it matters, its title, a range chart marked with
 * the player's mistakes, and the worst mistakes in words. The parent supplies the spot, the range
 * table and the mistakes, and the functions of recommended-spot turn them into what the template
 * shows. A click on the button only emits an event, so starting the practice is left to the
 * parent.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import type { RangeTable } from '../core/starting-hands'
import { RangeChartComponent } from '../ranges/range-chart.component'
import type { HandDeviation } from '../services/hand-deviations'
import {
  mistakeCorners,
  spotChart,
  spotInsight,
  spotTitle,
  topMistakes,
  type RecommendedSpot,
} from './recommended-spot'

/** The spot in which practice pays most: its chart with the player's mistakes on it, and the way into it. */
@Component({
  selector: 'app-recommended-spot',
  imports: [IonButton, RangeChartComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <header>
      <p>{{ spotInsight(spot()) }}</p>
      <h3>{{ spotTitle(spot()) }}</h3>
    </header>
    @if (chart(); as chart) {
      <div class="chart">
        <app-range-chart [chart]="chart" [corners]="corners()" />
        @if (mistakes().length > 0) {
          <div class="chart-legend">
            <span class="raise">Raised</span>
            <span class="call">Called</span>
            <span>Folded</span>
          </div>
          <p>Larger markers = more repeated mistakes</p>
        }
      </div>
    }
    <div>
      @if (examples().length > 0) {
        <h4>Top mistakes in this spot</h4>
        <ul>
          @for (example of examples(); track example) {
            <li>{{ example }}</li>
          }
        </ul>
      }
      <ion-button expand="block" (click)="practised.emit()">Practice this spot</ion-button>
    </div>
  `,
  styles: `
    :host,
    .chart {
      display: grid;
      gap: var(--space-2);
    }
    h3,
    h4,
    p,
    ul {
      margin: 0;
      font-size: var(--text-m);
    }
    h3,
    h4 {
      font-weight: var(--strong);
    }
    p {
      color: var(--text-soft);
      font-size: var(--text-s);
    }
    ul {
      padding: 0;
      list-style: none;
    }
    .chart {
      max-width: 340px;
    }
    app-range-chart {
      --cell: 24px;
      --cell-font: min(0.625rem, 2.8vw);
    }
    @media (min-width: 700px) {
      :host {
        grid-template-columns: 340px 1fr;
        gap: var(--space-2) var(--space-5);
      }
      header {
        grid-column: 1 / -1;
      }
    }
    ion-button {
      margin-top: var(--space-3);
    }
  `,
})
export class RecommendedSpotComponent {
  readonly spot = input.required<RecommendedSpot>()
  /**
   * Required, yet undefined is allowed: the parent passes that while it has no table, and the rest
   * of the card shows without the chart.
   */
  readonly rangeTable = input.required<RangeTable | undefined>()
  /**
   * They have to belong to the same spot, because nothing here filters them. An empty list hides
   * the legend and the examples.
   */
  readonly mistakes = input.required<readonly HandDeviation[]>()
  readonly practised = output()

  /**
   * Undefined without a table, and also for a 5-bet, for which spotChart draws none; the template
   * then skips the whole chart block.
   */
  protected readonly chart = computed(() => {
    const table = this.rangeTable()
    return table && spotChart(this.spot(), table)
  })
  protected readonly corners = computed(() => mistakeCorners(this.mistakes()))
  protected readonly examples = computed(() => topMistakes(this.mistakes()))

  /**
   * The template calls these two functions directly, which it can do only through members of the
   * class.
   */
  protected readonly spotTitle = spotTitle
  protected readonly spotInsight = spotInsight
}
