import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core'

/** From these shares of right answers on, in whole percent. */
const colourOf = (percent: number): 'success' | 'warning' | 'danger' => {
  if (percent >= 95) return 'success'
  return percent >= 75 ? 'warning' : 'danger'
}

/** The share of right answers as a bar with its figure. */
@Component({
  selector: 'app-accuracy-bar',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[class]': 'colour()', '[style.--share]': 'share()' },
  template: '{{ percent() }}%',
  styles: `
    :host {
      --filled: calc(100% * var(--share));

      display: block;
      border-radius: 6px;
      background: linear-gradient(90deg, var(--filling) var(--filled), var(--surface-raised) var(--filled));
      color: var(--text);
      font-size: var(--text-s);
      font-weight: var(--strong);
      line-height: 24px;
      text-align: center;
    }
    :host(.success) {
      --filling: color-mix(in srgb, var(--right) 45%, transparent);
    }
    :host(.warning) {
      --filling: color-mix(in srgb, var(--ion-color-warning) 45%, transparent);
    }
    :host(.danger) {
      --filling: color-mix(in srgb, var(--wrong) 45%, transparent);
    }
  `,
})
export class AccuracyBarComponent {
  /** 0 to 1. */
  readonly share = input.required<number>()
  protected readonly percent = computed(() => Math.round(100 * this.share()))
  protected readonly colour = computed(() => colourOf(this.percent()))
}
