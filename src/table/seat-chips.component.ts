import { ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import type { SeatName } from '../core/seats'

/** Seats to choose any number of. "Any" is chosen while none of them is. Those not offered leave their place empty. */
@Component({
  selector: 'app-seat-chips',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div [style.--columns]="seats().length > 6 ? 5 : seats().length + 1">
      <button class="chip" type="button" [attr.aria-pressed]="!chosen().length" (click)="cleared.emit()">Any</button>
      @for (seat of seats(); track seat) {
        @if (offered().includes(seat)) {
          <button class="chip" type="button" [attr.aria-pressed]="chosen().includes(seat)" (click)="toggled.emit(seat)">
            {{ seat }}
          </button>
        } @else {
          <span class="chip not-offered"></span>
        }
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
  readonly seats = input.required<readonly SeatName[]>()
  readonly offered = input.required<readonly SeatName[]>()
  readonly chosen = input.required<readonly SeatName[]>()
  readonly toggled = output<SeatName>()
  readonly cleared = output()
}
