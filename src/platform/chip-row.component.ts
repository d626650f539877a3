import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'

export interface Chip<T> {
  value: T
  text: string
}

/** A label, perhaps with an information button, and the options of one choice beside it. */
@Component({
  selector: 'app-chip-row',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <span class="label">{{ label() }}<ng-content /></span>
    <div role="group" [attr.aria-label]="label()" [class.narrow]="narrow()">
      @for (chip of chips(); track chip.value) {
        <button
          type="button"
          class="chip"
          [attr.aria-pressed]="chip.value === chosen()"
          (click)="pick.emit(chip.value)"
        >
          {{ chip.text }}
        </button>
      }
    </div>
  `,
  styleUrl: './chip-row.component.css',
})
export class ChipRowComponent<T> {
  readonly label = input.required<string>()
  readonly chips = input.required<readonly Chip<T>[]>()
  readonly chosen = input.required<T | undefined>()
  /** Up to eight chips side by side, in place of five. */
  readonly narrow = input(false)
  readonly pick = output<T>()
}
