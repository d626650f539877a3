/*
 * Puts the lesson on table positions on a page: a lesson player is made from POSITIONS and handed
 * to app-lesson, the only element in the template.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { POSITIONS } from './positions'

@Component({
  selector: 'app-positions',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PositionsPage extends LessonPage {
  readonly player = lessonPlayer(POSITIONS)
}
