import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import type { Option } from './options'

/** One choice from many, that take as many lines as they need. What a screen puts between the tags stands behind them. */
@Component({
  selector: 'app-chips',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'chips', role: 'group', '[attr.aria-label]': 'label()' },
  template: `
    @for (option of options(); track option.value) {
      <button
        class="chip"
        type="button"
        [attr.aria-pressed]="option.value === chosen()"
        (click)="pick.emit(option.value)"
      >
        {{ option.label }}
      </button>
    }
    <ng-content />
  `,
})
export class ChipsComponent<T> {
  readonly label = input.required<string>()
  readonly options = input.required<readonly Option<T>[]>()
  readonly chosen = input.required<T | undefined>()
  readonly pick = output<T>()
}
