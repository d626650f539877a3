import { ChangeDetectionStrategy, Component } from '@angular/core'
import { PokerTableComponent } from '../table/poker-table.component'
import { BestHandQuiz } from './best-hand.quiz'
import { QuizPage } from './quiz-page'
import { quizSurroundings } from './quiz-surroundings'
import { QuizComponent } from './quiz.component'

@Component({
  selector: 'app-besthand',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [PokerTableComponent, QuizComponent],
  template: `
    <app-quiz [quiz]="quiz">
      <app-poker-table [table]="quiz.table()" (cardsTap)="quiz.seatTapped($event)" />
    </app-quiz>
  `,
  styleUrl: './besthand.page.css',
})
export class BesthandPage extends QuizPage<BestHandQuiz> {
  readonly quiz = new BestHandQuiz(quizSurroundings())
}
