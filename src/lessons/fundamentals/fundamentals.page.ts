import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonProgressBar } from '@ionic/angular/ion-progress-bar'
import { NavController } from '@ionic/angular/nav-controller'
import { addIcons } from 'ionicons'
import { chevronBackOutline, chevronForwardOutline, playOutline } from 'ionicons/icons'
import { getNameOfLevel, HIGHEST_LEVEL, readLevel } from '../../core/levels'
import { deviceStorage } from '../../platform/device-storage'
import { TRAINING_MODULES, TUTORIAL_MODULES } from './modules'

addIcons({ chevronBackOutline, chevronForwardOutline, playOutline })

const TIERS = ['bronze', 'silver', 'gold']

const withLevels = () =>
  TRAINING_MODULES.map(module => {
    const level = readLevel(deviceStorage.get(module.levelKey))
    const tier = TIERS[(level - 1) % TIERS.length]
    return { ...module, progress: level / HIGHEST_LEVEL, levelName: getNameOfLevel(level), tier }
  })

/** The way to the lessons, and to the two trainers that go with them. */
@Component({
  selector: 'app-fundamentals',
  imports: [IonBackButton, IonContent, IonIcon, IonProgressBar],
  templateUrl: './fundamentals.page.html',
  styleUrl: './fundamentals.page.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FundamentalsPage {
  private readonly navigation = inject(NavController)

  readonly trainingModules = signal(withLevels())
  readonly tutorialModules = TUTORIAL_MODULES

  /** A level may have been reached since. */
  ionViewWillEnter(): void {
    this.trainingModules.set(withLevels())
  }

  open(route: string): void {
    void this.navigation.navigateForward(route)
  }
}
