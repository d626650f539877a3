/*
 * Angular page for the bankroll lesson: it builds a player from the BANKROLL data and lets the
 * shared lesson component show it.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { BANKROLL } from './bankroll'

@Component({
  selector: 'app-bankroll',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BankrollPage extends LessonPage {
  readonly player = lessonPlayer(BANKROLL)
}
