/*
 * Angular page for the actions lesson: it builds a player from the ACTIONS data and binds it to
 * the shared lesson component's input.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { ACTIONS } from './actions'

@Component({
  selector: 'app-actions',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionsPage extends LessonPage {
  readonly player = lessonPlayer(ACTIONS)
}
