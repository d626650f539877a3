import { ChangeDetectionStrategy, Component } from '@angular/core'
import { PokerTableComponent } from '../table/poker-table.component'
import { HandRankingQuiz } from './hand-ranking.quiz'
import { QuizPage } from './quiz-page'
import { quizSurroundings } from './quiz-surroundings'
import { QuizComponent } from './quiz.component'

@Component({
  selector: 'app-handranking',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [PokerTableComponent, QuizComponent],
  template: '<app-quiz [quiz]="quiz"><app-poker-table [table]="quiz.table()" /></app-quiz>',
  styleUrl: './handranking.page.css',
})
export class HandrankingPage extends QuizPage<HandRankingQuiz> {
  readonly quiz = new HandRankingQuiz(quizSurroundings())
}
