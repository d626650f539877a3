/*
 * Puts two modals over a screen, one for a spot and one for the overview, and opens them by the
 * state in a GameplanSheets object that the parent owns. Buttons inside the panels change that
 * state, and the modals follow it. A modal that is dismissed reports back, so that the state
 * doesn't go on calling it open.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import { IonContent } from '@ionic/angular/ion-content'
import { IonModal } from '@ionic/angular/ion-modal'
import type { GameplanSheets } from './gameplan-sheets'
import { GameplanComponent } from './gameplan.component'
import { GameplanoverviewComponent } from './gameplanoverview.component'

/** The gameplan over a screen. */
@Component({
  selector: 'app-gameplan-sheets',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [GameplanComponent, GameplanoverviewComponent, IonContent, IonModal],
  template: `
    <ion-modal
      class="gameplan-modal"
      aria-label="Gameplan"
      [isOpen]="sheets().open() === 'spot'"
      (didDismiss)="dismissed('spot')"
    >
      <ng-template>
        @if (sheets().spot(); as spot) {
          <ion-content>
            <app-gameplan
              [spot]="spot"
              (closeRequest)="sheets().close()"
              (viewOverviewRequest)="sheets().showOverview()"
            />
          </ion-content>
        }
      </ng-template>
    </ion-modal>
    <ion-modal
      class="gameplan-modal"
      aria-label="Gameplan overview"
      [isOpen]="sheets().open() === 'overview'"
      (didDismiss)="dismissed('overview')"
    >
      <ng-template>
        <ion-content><app-gameplanoverview (closeRequest)="sheets().close()" /></ion-content>
      </ng-template>
    </ion-modal>
  `,
})
export class GameplanSheetsComponent {
  readonly sheets = input.required<GameplanSheets>()

  /** One sheet may have made room for the other. */
  protected dismissed(sheet: 'spot' | 'overview'): void {
    // On the way from the spot to the overview, open is already 'overview' when the spot's modal
    // reports its dismissal. Closing without this check would take the overview away as well.
    if (this.sheets().open() === sheet) this.sheets().close()
  }
}
