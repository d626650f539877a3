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
    } @empty {
      <p>
        @if (hiScores()) {
          Nobody has a score yet this month. {{ userName() ? 'Score' : 'Log in and score' }} in Play mode to be the
          first.
        } @else {
          The table could not be loaded. It comes as soon as the server can be reached.
        }
      </p>
    }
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
    p {
      margin: 0 12px 4px;
      color: var(--text-soft);
      line-height: var(--leading);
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
  /** `null` stands for what could not be read. */
  readonly hiScores = input.required<readonly HiScore[] | null>()
  /** Whose row is outlined. A guest has none. */
  readonly userName = input<string>()
}
