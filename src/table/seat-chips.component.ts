import { Component, EventEmitter, Input, Output } from '@angular/core'
import type { SeatName } from '../core/seats'

/** Seats to choose any number of. "Any" is chosen while none of them is. Those not offered leave their place empty. */
@Component({
  selector: 'app-seat-chips',
  template: `
    <div [style.--columns]="seats.length > 6 ? 5 : seats.length + 1">
      <button class="chip" type="button" [attr.aria-pressed]="!chosen.length" (click)="cleared.emit()">Any</button>
      @for (seat of seats; track seat) {
        <button
          class="chip"
          type="button"
          [class.not-offered]="!offered.includes(seat)"
          [attr.aria-pressed]="chosen.includes(seat)"
          (click)="toggled.emit(seat)"
        >
          {{ seat }}
        </button>
      }
    </div>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: repeat(var(--columns), minmax(0, 1fr));
      gap: 6px;
    }
    .chip {
      min-width: 0;
      padding: 0;
    }
  `,
})
export class SeatChipsComponent {
  /** All seats of the table. */
  @Input({ required: true }) seats: readonly SeatName[] = []
  @Input({ required: true }) offered: readonly SeatName[] = []
  @Input({ required: true }) chosen: readonly SeatName[] = []
  @Output() readonly toggled = new EventEmitter<SeatName>()
  @Output() readonly cleared = new EventEmitter<void>()
}
