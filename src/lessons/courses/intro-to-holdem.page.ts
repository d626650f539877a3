/*
 * Puts the one-hand Hold'em lesson on a page: a lesson player is made from INTRO_TO_HOLDEM and
 * handed to app-lesson, the only element in the template.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { INTRO_TO_HOLDEM } from './intro-to-holdem'

@Component({
  selector: 'app-intro-to-holdem',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IntroToHoldemPage extends LessonPage {
  readonly player = lessonPlayer(INTRO_TO_HOLDEM)
}
