import { ChangeDetectionStrategy, Component, ElementRef, inject, input } from '@angular/core'
import { dropSecondTap } from '../platform/taps'
import { GameScreenComponent } from '../training/game-screen.component'
import type { Quiz } from './quiz'

/** The screen of a quiz. A tap anywhere goes on from a right answer to the next question. */
@Component({
  selector: 'app-quiz',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [GameScreenComponent],
  host: { '(click)': 'quiz().game.hurry()' },
  templateUrl: './quiz.component.html',
  styles: ':host { display: contents; }',
})
export class QuizComponent<Answer> {
  readonly quiz = input.required<Quiz<Answer>>()

  constructor() {
    // A hand on the table can be an answer, too.
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef)
    nativeElement.addEventListener('click', dropSecondTap, { capture: true })
  }
}
