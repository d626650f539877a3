import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import { ChipsComponent } from '../platform/chips.component'
import type { Option } from '../platform/options'

/** A label, perhaps with an information button, and the options of one choice in columns beside it. */
@Component({
  selector: 'app-chip-row',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [ChipsComponent],
  template: `
    <span class="label">{{ label() }}<ng-content /></span>
    <app-chips
      [class.narrow]="narrow()"
      [label]="label()"
      [options]="options()"
      [chosen]="chosen()"
      (pick)="pick.emit($event)"
    />
  `,
  styleUrl: './chip-row.component.css',
})
export class ChipRowComponent<T> {
  readonly label = input.required<string>()
  readonly options = input.required<readonly Option<T>[]>()
  readonly chosen = input.required<T | undefined>()
  /** Up to eight chips side by side, in place of five. */
  readonly narrow = input(false)
  readonly pick = output<T>()
}
