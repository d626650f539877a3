import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import { DecisionFiguresComponent } from '../training/decision-figures.component'
import type { PlayedSession } from './played-session'

/** How a session went, in figures. */
@Component({
  selector: 'app-simulator-summary',
  imports: [DecisionFiguresComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (session().practiceDecisions > 0) {
      <app-decision-figures
        [accuracy]="session().practiceAccuracy"
        [hands]="session().practiceHandsPlayed"
        [decisions]="session().practiceDecisions"
        [mistakes]="session().mistakeCount"
        >Decision accuracy</app-decision-figures
      >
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
    /* The number above its tiles. */
    app-decision-figures {
      display: grid;
      justify-items: stretch;
      text-align: center;
    }
    p {
      margin: 0;
      color: var(--text-soft);
      font-size: var(--text-s);
    }
  `,
})
export class SummaryComponent {
  readonly session = input.required<PlayedSession>()
}
