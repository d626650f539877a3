import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonLabel } from '@ionic/angular/ion-label'
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet'
import { IonTabBar } from '@ionic/angular/ion-tab-bar'
import { IonTabButton } from '@ionic/angular/ion-tab-button'
import { NavController } from '@ionic/angular/nav-controller'
import { addIcons } from 'ionicons'
import { homeOutline, personOutline, statsChartOutline } from 'ionicons/icons'
import { tabBarShown } from '../tabs/tab-bar'

/**
 * The app's home: the screen of a tab, and the bar that leads to the others. The kit's own frame for tabs knows
 * every control of the kit, and would bring them all into the start bundle.
 */
@Component({
  selector: 'app-tabs',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonIcon, IonLabel, IonRouterOutlet, IonTabBar, IonTabButton],
  template: `
    <div class="screen">
      <ion-router-outlet tabs="true" (stackWillChange)="show($event.enteringView)" />
    </div>
    <ion-tab-bar
      [selectedTab]="selectedTab()"
      [style.display]="tabBarShown() ? null : 'none'"
      (ionTabButtonClick)="openTab($event)"
    >
      <ion-tab-button tab="lobby" href="/lobby">
        <ion-icon name="home-outline" aria-hidden="true" />
        <ion-label>Lobby</ion-label>
      </ion-tab-button>
      <ion-tab-button tab="leaderboard" href="/leaderboard">
        <ion-icon name="stats-chart-outline" aria-hidden="true" />
        <ion-label>Leaderboard</ion-label>
      </ion-tab-button>
      <ion-tab-button tab="account" href="/account">
        <ion-icon name="person-outline" aria-hidden="true" />
        <ion-label>Account</ion-label>
      </ion-tab-button>
    </ion-tab-bar>
  `,
  host: {
    '(ionViewWillEnter)': 'passOn($event)',
    '(ionViewDidEnter)': 'passOn($event)',
    '(ionViewWillLeave)': 'passOn($event)',
    '(ionViewDidLeave)': 'passOn($event)',
  },
  styles: `
    .screen {
      position: relative;
      flex: 1;
      contain: layout size style;
    }
  `,
})
export class TabsPage {
  protected readonly tabBarShown = tabBarShown
  private readonly navController = inject(NavController)
  protected readonly selectedTab = signal<string | undefined>(undefined)
  private screen: HTMLElement | undefined
  private isBack = false

  constructor() {
    addIcons({ homeOutline, personOutline, statsChartOutline })
  }

  protected show({ stackId, element }: { stackId: string | undefined; element: HTMLElement }): void {
    this.selectedTab.set(stackId)
    this.isBack = element === this.screen
    this.screen = element
  }

  /**
   * When all tabs are covered or shown again, the kit tells this shell alone, unless another tab comes back.
   * The screen hears of it from here.
   */
  protected passOn({ type }: Event): void {
    if (this.isBack || type.endsWith('Leave')) this.screen?.dispatchEvent(new CustomEvent(type))
  }

  protected openTab(event: Event): void {
    const { tab } = (event as CustomEvent<{ tab: string }>).detail
    void this.navController.navigateRoot(`/${tab}`, { animated: false })
  }
}
