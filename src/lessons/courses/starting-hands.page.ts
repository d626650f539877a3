/*
 * Shows the starting hands lesson by making one player from its data and passing it to the shared
 * lesson component, which is the whole template.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { STARTING_HANDS } from './starting-hands'

@Component({
  selector: 'app-starting-hands',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StartingHandsPage extends LessonPage {
  readonly player = lessonPlayer(STARTING_HANDS)
}
