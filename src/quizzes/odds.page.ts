import { ChangeDetectionStrategy, Component } from '@angular/core'
import { PokerTableComponent } from '../table/poker-table.component'
import { OddsQuiz } from './odds.quiz'
import { QuizPage } from './quiz-page'
import { quizSurroundings } from './quiz-surroundings'
import { QuizComponent } from './quiz.component'

@Component({
  selector: 'app-odds',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [PokerTableComponent, QuizComponent],
  template: `
    <app-quiz [quiz]="quiz">
      <app-poker-table [table]="quiz.table()">
        <div class="pot-chips">
          <img src="assets/images/redchip.png" alt="" />
          <img src="assets/images/bluechip.png" alt="" />
          <img src="assets/images/bluechip.png" alt="" />
        </div>
      </app-poker-table>
    </app-quiz>
  `,
  styles: `
    app-poker-table {
      --board-top: 47cqh;
      --seat-frame: clamp(64px, 12.4cqmin, 84px);
      --seat-text: 0.2;
      --amounts: clamp(var(--text-xl), 5cqmin, var(--text-2xl));
    }
    .pot-chips {
      display: flex;
    }
    img {
      width: clamp(30px, 8cqmin, 48px);
      aspect-ratio: 1;
    }
    img + img {
      margin-left: -10px;
    }
  `,
})
export class OddsPage extends QuizPage<OddsQuiz> {
  readonly quiz = new OddsQuiz(quizSurroundings())
}
