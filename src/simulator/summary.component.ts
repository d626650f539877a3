import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import type { Session } from './session'

/** How a session went, in figures. */
@Component({
  selector: 'app-simulator-summary',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (session().practiceDecisions > 0) {
      <div class="accuracy">
        <strong [style.color]="practiceAccuracyColor()">{{ session().practiceAccuracy }}%</strong>
        <span>Decision accuracy</span>
      </div>
      <div class="tiles">
        <div>
          <b>{{ session().practiceHandsPlayed }}</b> Hands
        </div>
        <div>
          <b>{{ session().practiceDecisions }}</b> Decisions
        </div>
        <div>
          <b>{{ session().mistakeCount }}</b> Mistakes
        </div>
      </div>
    }
    @if (session().practiceMistakeBreakdown) {
      <p>{{ session().practiceMistakeBreakdown }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
      justify-self: stretch;
    }
    .accuracy strong {
      display: block;
      font-size: var(--text-3xl);
      line-height: 1;
    }
    .accuracy span,
    p {
      margin: 0;
      color: var(--text-soft);
      font-size: var(--text-s);
    }
  `,
})
export class SummaryComponent {
  readonly session = input.required<Session>()

  protected readonly practiceAccuracyColor = computed(() => {
    const { practiceAccuracy } = this.session()
    if (practiceAccuracy >= 90) return 'var(--brand-green-muted)'
    return practiceAccuracy >= 70 ? 'var(--ion-color-warning)' : 'var(--brand-red)'
  })
}
