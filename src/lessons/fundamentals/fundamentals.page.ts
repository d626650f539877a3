/*
 * Joins the fixed module lists with the learner's levels and opens the route of the chosen module.
 * Levels are loaded on entering the page, and the trainer entries are derived from them, while the
 * tutorials pass through unchanged.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonProgressBar } from '@ionic/angular/ion-progress-bar'
import { NavController } from '@ionic/angular/nav-controller'
import { addIcons } from 'ionicons'
import { chevronBackOutline, chevronForwardOutline, playOutline } from 'ionicons/icons'
import { getNameOfLevel, HIGHEST_LEVEL } from '../../core/levels'
import { Levels } from '../../services/levels'
import { TRAINING_MODULES, TUTORIAL_MODULES } from './modules'

// Runs when the module loads, so the icons are registered before a template asks for them by name.
addIcons({ chevronBackOutline, chevronForwardOutline, playOutline })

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
  private readonly levels = inject(Levels)

  readonly trainingModules = computed(() =>
    TRAINING_MODULES.map(module => {
      const level = this.levels.of(module.game)
      const levelName = getNameOfLevel(level)
      // Progress is a fraction, 1 at the highest level. The metal is the second word of the level
      // name in lower case, so a name needs at least two words.
      return { ...module, progress: level / HIGHEST_LEVEL, levelName, metal: levelName.split(' ')[1].toLowerCase() }
    }),
  )
  readonly tutorialModules = TUTORIAL_MODULES

  /**
   * Ionic keeps pages alive under the navigation stack, so this hook also runs on coming back from
   * a trainer, when ngOnInit would not.
   */
  ionViewWillEnter(): void {
    this.levels.load()
  }

  open(route: string): void {
    void this.navigation.navigateForward(route)
  }
}
