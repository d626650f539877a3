import { ChangeDetectionStrategy, Component, EventEmitter, Input, Output } from '@angular/core'

export interface Chip<T> {
  value: T
  text: string
}

/** A label, perhaps with an information button, and the options of one choice beside it. */
@Component({
  selector: 'app-chip-row',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <span class="label">{{ label }}<ng-content /></span>
    <div role="group" [attr.aria-label]="label" [class.narrow]="narrow">
      @for (chip of chips; track chip.value) {
        <button type="button" class="chip" [attr.aria-pressed]="chip.value === chosen" (click)="pick.emit(chip.value)">
          {{ chip.text }}
        </button>
      }
    </div>
  `,
  styleUrl: './chip-row.component.css',
})
export class ChipRowComponent<T> {
  @Input({ required: true }) label = ''
  @Input({ required: true }) chips: readonly Chip<T>[] = []
  @Input({ required: true }) chosen?: T
  /** Up to eight chips side by side, in place of five. */
  @Input() narrow = false
  @Output() readonly pick = new EventEmitter<T>()
}
