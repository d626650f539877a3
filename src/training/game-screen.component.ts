import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { NavController } from '@ionic/angular/nav-controller'
import type { PokerTable } from '../table/poker-table'
import { GameFooterComponent } from './game-footer.component'
import { GameHeaderComponent } from './game-header.component'
import { GameOverCardComponent } from './game-over-card.component'
import { GameTourComponent } from './game-tour.component'
import { LevelCardComponent } from './level-card.component'
import type { TimedGame } from './timed-game'
import type { AnswerButton } from './trainer'

/**
 * The screen of a trainer in all its states. Between the tags stands its table; marked pieces go where they belong:
 * `notes` and `question` over the answers, the button `next` in their place, and `summary`, `replay` and `mistakes` on
 * the card that ends the game.
 */
@Component({
  selector: 'app-game-screen',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    GameFooterComponent,
    GameHeaderComponent,
    GameOverCardComponent,
    GameTourComponent,
    IonButton,
    IonContent,
    LevelCardComponent,
  ],
  templateUrl: './game-screen.component.html',
  styleUrl: './game-screen.component.css',
})
export class GameScreenComponent<Answer> {
  readonly game = input.required<TimedGame<Answer>>()
  readonly answers = input.required<readonly AnswerButton<Answer>[]>()
  /** What lies between the tags. */
  readonly table = input.required<PokerTable>()
  readonly hasMistakes = input(false)
  /** What the trainer is about: its article, or an explanation. */
  readonly information = output()

  private readonly navigation = inject(NavController)

  backButton(): void {
    void this.navigation.navigateBack('/')
  }
}
