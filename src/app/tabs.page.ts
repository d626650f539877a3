import { Component, inject } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonLabel } from '@ionic/angular/ion-label'
import { IonTabBar } from '@ionic/angular/ion-tab-bar'
import { IonTabButton } from '@ionic/angular/ion-tab-button'
import { IonTabs } from '@ionic/angular/ion-tabs'
import { addIcons } from 'ionicons'
import { homeOutline, personOutline, statsChartOutline } from 'ionicons/icons'
import { GameService } from '../core/game.service'

/** The app's home: the screen of a tab, and the bar that leads to the others. */
@Component({
  selector: 'app-tabs',
  imports: [IonIcon, IonLabel, IonTabBar, IonTabButton, IonTabs],
  template: `
    <ion-tabs>
      <ion-tab-bar slot="bottom" [style.display]="gameService.initiated ? null : 'none'">
        <ion-tab-button tab="lobby">
          <ion-icon name="home-outline" />
          <ion-label>Lobby</ion-label>
        </ion-tab-button>
        <ion-tab-button tab="leaderboard">
          <ion-icon name="stats-chart-outline" />
          <ion-label>Leaderboard</ion-label>
        </ion-tab-button>
        <ion-tab-button tab="account">
          <ion-icon name="person-outline" />
          <ion-label>Account</ion-label>
        </ion-tab-button>
      </ion-tab-bar>
    </ion-tabs>
  `,
})
export class TabsPage {
  protected readonly gameService = inject(GameService)

  constructor() {
    addIcons({ homeOutline, personOutline, statsChartOutline })
  }
}
