import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonProgressBar } from '@ionic/angular/ion-progress-bar'
import type { TimedGame } from './timed-game'

export interface AnswerButton<Answer> {
  text: string
  answer: Answer
  disabled?: boolean
}

/**
 * The answers, and how the game stands. What a trainer puts between the tags stands above its answers; a button of its
 * own stands in their place. What is marked as notes may float above the footer.
 */
@Component({
  selector: 'app-game-footer',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, IonProgressBar],
  host: {
    '[class.many]': 'answers().length > 3',
    '[class.long]': 'hasLongAnswers()',
    '[class.replay]': 'game().replay()',
  },
  templateUrl: './game-footer.component.html',
  styleUrl: './game-footer.component.css',
})
export class GameFooterComponent<Answer> {
  readonly game = input.required<TimedGame<Answer>>()
  readonly answers = input.required<readonly AnswerButton<Answer>[]>()
  /** The hand's story, for landscape: upright it stands on the table. */
  readonly lines = input<readonly string[]>([])

  constructor() {
    // The second tap of a double tap was meant for what stood there before.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener(
      'click',
      event => event.detail > 1 && event.stopPropagation(),
      { capture: true },
    )
  }

  protected readonly columns = computed(() => Math.min(Math.max(this.answers().length, 1), 3))
  protected readonly hasLongAnswers = computed(() => this.answers().some(({ text }) => text.length > 11))
}
