import { booleanAttribute, ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { chevronBackOutline, informationCircleOutline } from 'ionicons/icons'
import { environment } from '../platform/environment'

addIcons({ chevronBackOutline, informationCircleOutline })

/** Back and information, in the corners of the screen. */
@Component({
  selector: 'app-game-header',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonBackButton, IonIcon],
  host: { '[class.away]': 'isAway()' },
  template: `
    @if (ownsBack()) {
      <button type="button" class="icon-button" aria-label="Back" (click)="back.emit()">
        <ion-icon name="chevron-back-outline" aria-hidden="true" />
      </button>
    } @else {
      <ion-back-button defaultHref="/lobby" icon="chevron-back-outline" text="" aria-label="Back" />
    }
    @if (hasInformation()) {
      <button
        type="button"
        class="icon-button"
        data-tour="information"
        aria-label="Information"
        (click)="information.emit()"
      >
        <ion-icon name="information-circle-outline" aria-hidden="true" />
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
      padding: 0 var(--corner);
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
  readonly email = input<string>()
  /** The trainer decides where Back leads. By itself it leaves the screen. */
  readonly ownsBack = input(false, { transform: booleanAttribute })
  readonly back = output()
  readonly hasInformation = input(true)
  readonly information = output()

  protected readonly isAway = computed(() => environment.screenshotAccounts.includes(this.email() ?? ''))
}
