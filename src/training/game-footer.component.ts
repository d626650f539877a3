import { Component, Input } from '@angular/core'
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
  imports: [IonButton, IonProgressBar],
  host: { '[class.many]': 'answers.length > 3', '[class.long]': 'hasLongAnswers' },
  templateUrl: './game-footer.component.html',
  styleUrl: './game-footer.component.css',
})
export class GameFooterComponent<Answer> {
  @Input({ required: true }) game!: TimedGame<Answer>
  @Input({ required: true }) answers!: readonly AnswerButton<Answer>[]
  /** The hand's story, for landscape: upright it stands on the table. */
  @Input() lines: readonly string[] = []

  get columns(): number {
    return Math.min(Math.max(this.answers.length, 1), 3)
  }

  get hasLongAnswers(): boolean {
    return this.answers.some(({ text }) => text.length > 11)
  }
}
