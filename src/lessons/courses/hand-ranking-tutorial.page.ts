/*
 * Angular page for the hand ranking lesson: it builds a player from the HAND_RANKING_TUTORIAL data
 * and passes it to the shared lesson component through the template.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { HAND_RANKING_TUTORIAL } from './hand-ranking-tutorial'

@Component({
  selector: 'app-hand-ranking-tutorial',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HandRankingTutorialPage extends LessonPage {
  readonly player = lessonPlayer(HAND_RANKING_TUTORIAL)
}
