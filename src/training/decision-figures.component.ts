import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import { accuracyColor, DECISIONS } from './accuracy-color'

/** How many hands, decisions and mistakes, and as the one large number the share of right decisions. Its name is given. */
@Component({
  selector: 'app-decision-figures',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div>
      <strong [style.color]="accuracyColor(accuracy(), DECISIONS)">{{ accuracy() }}%</strong>
      <span><ng-content /></span>
    </div>
    <div class="tiles">
      <div>
        <b>{{ hands() }}</b> Hands
      </div>
      <div>
        <b>{{ decisions() }}</b> Decisions
      </div>
      <div>
        <b>{{ mistakes() }}</b> Mistakes
      </div>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--space-3) var(--space-4);
    }
    strong {
      display: block;
      font-size: var(--text-3xl);
      line-height: 1;
    }
    span {
      color: var(--text-soft);
      font-size: var(--text-s);
    }
    /* Beside the number only where each word fits into its tile. */
    .tiles {
      flex: 1 1 14rem;
    }
    /* Five digits fit into a tile of a small phone, however large the text is. */
    .tiles b {
      font-size: min(var(--text-xl), 7vmin);
    }
  `,
})
export class DecisionFiguresComponent {
  /** In whole percent. */
  readonly accuracy = input.required<number>()
  readonly hands = input.required<number>()
  readonly decisions = input.required<number>()
  readonly mistakes = input.required<number>()

  protected readonly accuracyColor = accuracyColor
  protected readonly DECISIONS = DECISIONS
}
