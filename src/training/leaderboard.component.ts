import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import type { HiScore } from './game-surroundings'

/** The best of the month. */
@Component({
  selector: 'app-game-leaderboard',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'panel' },
  template: `
    <h3>{{ heading() }}</h3>
    @for (row of hiScores(); track row.userName) {
      <div class="row" [class.markUser]="row.userName === userName()">
        <span>{{ row.userName.slice(0, 15) }}</span>
        <span>{{ row.totalScore }}</span>
      </div>
    }
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
    }
    h3 {
      margin: 2px 12px 8px;
      font-size: var(--text-l);
      font-weight: var(--strong);
      line-height: var(--leading-tight);
    }
    .row {
      display: flex;
      justify-content: space-between;
      padding: 9px 12px;
      border-radius: 10px;
    }
    .markUser {
      outline: 2px solid var(--blue);
      outline-offset: -1px;
      font-weight: var(--strong);
    }
  `,
})
export class LeaderboardComponent {
  readonly heading = input.required<string>()
  readonly hiScores = input.required<readonly HiScore[]>()
  /** Whose row is outlined. */
  readonly userName = input<string>()
}
