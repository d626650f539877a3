import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { NavController } from '@ionic/angular/nav-controller'
import { GameFooterComponent } from '../training/game-footer.component'
import { GameHeaderComponent } from '../training/game-header.component'
import { GameOverCardComponent } from '../training/game-over-card.component'
import { GameTourComponent } from '../training/game-tour.component'
import { LevelCardComponent } from '../training/level-card.component'
import type { Quiz } from './quiz'

/** The screen of a quiz. */
@Component({
  selector: 'app-quiz',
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
  templateUrl: './quiz.component.html',
  styleUrl: './quiz.component.css',
})
export class QuizComponent<Answer> {
  readonly quiz = input.required<Quiz<Answer>>()

  private readonly navigation = inject(NavController)

  backButton(): void {
    void this.navigation.navigateBack('/')
  }
}
