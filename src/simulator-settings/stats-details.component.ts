import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core'
import { inPercent } from '../core/percent'
import { LineChartComponent } from '../platform/line-chart.component'
import { AccuracyBarComponent } from '../training/accuracy-bar.component'
import { DECISIONS } from '../training/accuracy-color'
import type { RecommendedSpot } from './recommended-spot'
import { RecommendedSpotComponent } from './recommended-spot.component'
import { SESSIONS_SHOWN, type Stats, type StatsDetails } from './stats'

/** The recommended spot in full, and the player's accuracy by street and from session to session. */
@Component({
  selector: 'app-stats-details',
  imports: [AccuracyBarComponent, LineChartComponent, RecommendedSpotComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (stats().recommended; as spot) {
      <app-recommended-spot
        [spot]="spot"
        [rangeTable]="details().rangeTable"
        [mistakes]="details().mistakes"
        (practised)="practised.emit(spot)"
      />
    }
    <h3>Accuracy by Street</h3>
    <dl>
      @for (street of streets(); track street.name) {
        <dt>{{ street.name }}</dt>
        <dd>
          @if (street.total > 0) {
            <app-accuracy-bar [correct]="street.correct" [total]="street.total" [scale]="DECISIONS" />
          } @else {
            <p>Not played yet</p>
          }
        </dd>
      }
    </dl>
    @if (sessions().length > 0) {
      <div>
        <h3>Session Progress</h3>
        <p>
          @switch (sessions().length) {
            @case (1) {
              1 session played
            }
            @case (SESSIONS_SHOWN) {
              Last 50 sessions
            }
            @default {
              {{ sessions().length }} sessions played
            }
          }
        </p>
      </div>
      <app-line-chart [values]="sessions()" [top]="100" unit="%" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
    h3,
    p,
    dl,
    dd {
      margin: 0;
    }
    h3 {
      font: var(--strong) var(--text-m) / var(--leading-tight) var(--font);
    }
    p {
      color: var(--text-soft);
      font-size: var(--text-s);
    }
    dl {
      display: grid;
      grid-template-columns: auto 1fr;
      align-items: center;
      gap: 6px var(--space-3);
      font-size: var(--text-s);
    }
    app-line-chart {
      height: 180px;
    }
  `,
})
export class StatsDetailsComponent {
  readonly stats = input.required<Stats>()
  readonly details = input.required<StatsDetails>()
  readonly practised = output<RecommendedSpot>()

  protected readonly streets = computed(() => {
    const kpi = this.stats().kpi!
    return [
      { name: 'Preflop', correct: kpi.preflopCorrect, total: kpi.preflopDecisions },
      { name: 'Flop', correct: kpi.flopCorrect, total: kpi.flopDecisions },
      { name: 'Turn', correct: kpi.turnCorrect, total: kpi.turnDecisions },
      { name: 'River', correct: kpi.riverCorrect, total: kpi.riverDecisions },
    ]
  })
  /** The accuracy of each. */
  protected readonly sessions = computed(() =>
    this.details().sessions.map(session => inPercent(session.correctDecisions, session.totalDecisions)),
  )

  protected readonly DECISIONS = DECISIONS
  protected readonly SESSIONS_SHOWN = SESSIONS_SHOWN
}
