import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import { inPercent } from '../core/percent'
import { accuracyColor, type AccuracyScale } from './accuracy-color'

/** A share of right answers as a bar with its figure. Its place gives it a width. */
@Component({
  selector: 'app-accuracy-bar',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<i [style.width.%]="percent()"></i>{{ percent() }}%`,
  host: { '[style.--grade]': 'color()' },
  styles: `
    :host {
      position: relative;
      display: block;
      min-width: max-content;
      padding-inline: 3px;
      overflow: hidden;
      border-radius: 6px;
      background: color-mix(in srgb, var(--grade) 15%, transparent);
      font: var(--strong) var(--text-xs) / 20px var(--font);
      text-align: center;
      isolation: isolate;
    }
    i {
      position: absolute;
      inset: 0 auto 0 0;
      z-index: -1;
      min-width: 2px;
      background: var(--grade);
      opacity: 0.45;
    }
  `,
})
export class AccuracyBarComponent {
  readonly correct = input.required<number>()
  readonly total = input.required<number>()
  readonly scale = input.required<AccuracyScale>()

  protected readonly percent = computed(() => inPercent(this.correct(), this.total()))
  protected readonly color = computed(() => accuracyColor(this.percent(), this.scale()))
}
