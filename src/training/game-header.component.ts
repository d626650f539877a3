import { Component, EventEmitter, Input, Output } from '@angular/core'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { chevronBackOutline, informationCircleOutline } from 'ionicons/icons'
import { environment } from '../platform/environment'

addIcons({ chevronBackOutline, informationCircleOutline })

/** Back and information, in the corners of the screen. */
@Component({
  selector: 'app-game-header',
  imports: [IonBackButton, IonIcon],
  host: { '[class.away]': 'isAway' },
  template: `
    @if (back.observed) {
      <button type="button" class="icon-button" aria-label="Back" (click)="back.emit()">
        <ion-icon name="chevron-back-outline" />
      </button>
    } @else {
      <ion-back-button defaultHref="/lobby" icon="chevron-back-outline" text="" aria-label="Back" />
    }
    @if (information.observed) {
      <button
        type="button"
        class="icon-button"
        data-tour="information"
        aria-label="Information"
        (click)="information.emit()"
      >
        <ion-icon name="information-circle-outline" />
      </button>
    }
  `,
  styles: `
    :host {
      z-index: 3;
      display: flex;
      align-items: center;
      justify-content: space-between;
      height: 44px;
      padding: 0 var(--space-1);
    }
    :host(.away) {
      visibility: hidden;
    }
    * {
      pointer-events: auto;
    }
  `,
})
export class GameHeaderComponent {
  /** The signed-in player's. Accounts that take pictures see no header. */
  @Input() email?: string
  /** For a trainer that doesn't simply leave. */
  @Output() readonly back = new EventEmitter<void>()
  @Output() readonly information = new EventEmitter<void>()

  get isAway(): boolean {
    return environment.screenshotAccounts.includes(this.email ?? '')
  }
}
