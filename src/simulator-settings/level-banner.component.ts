/*
 * Shows how far the player has got in one game, as a medal, a two-word name and a bar. The Levels
 * service turns the game given as input into a level number. The picture, the name with its two
 * halves and the width of the bar are all computed from that number, so a new game changes them
 * together.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core'
import { getNameOfLevel, HIGHEST_LEVEL } from '../core/levels'
import { inPercent } from '../core/percent'
import { Levels } from '../services/levels'
import type { ScoreGame } from '../services/score.service'

/** How far the player has got in one game. */
@Component({
  selector: 'app-level-banner',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[title]': 'name()' },
  template: `
    <img [src]="'assets/images/levels/' + level() + '.png'" alt="" />
    <b>{{ stage() }}</b>
    <span [class]="finish().toLowerCase()">{{ finish() }}</span>
    <div class="bar"><i [style.width.%]="progress()"></i></div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template: 'medal stage finish' auto 'medal bar bar' auto / 44px 1fr auto;
      align-items: center;
      gap: var(--space-2) var(--space-3);
    }
    img {
      grid-area: medal;
      width: 44px;
      height: 44px;
    }
    b,
    span {
      font-weight: var(--strong);
    }
    span {
      font-size: var(--text-s);
    }
    .bar {
      grid-area: bar;
      height: 6px;
      overflow: hidden;
      border-radius: 3px;
      background: var(--surface-raised);
    }
    i {
      display: block;
      height: 100%;
      background: var(--ion-color-primary);
    }
  `,
})
export class LevelBannerComponent {
  readonly game = input.required<ScoreGame>()

  private readonly levels = inject(Levels)
  protected readonly level = computed(() => this.levels.of(this.game()))
  /** "Intermediate Silver" */
  protected readonly name = computed(() => getNameOfLevel(this.level()))
  /**
   * The name is cut at its space: "Intermediate Silver" gives "Intermediate" here and "Silver"
   * below. A third word in a name would be dropped.
   */
  protected readonly stage = computed(() => this.name().split(' ')[0])
  /**
   * Its lower-case form is also the CSS class of the span, such as "silver".
   */
  protected readonly finish = computed(() => this.name().split(' ')[1])
  protected readonly progress = computed(() => inPercent(this.level(), HIGHEST_LEVEL))
}
