/*
 * Puts the lesson on pot and stack on a page and, on entry, sees to it that a volume is stored.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core'
import { volumeSetting } from '../../platform/sounds'
import { LessonComponent } from '../screen/lesson.component'
import { LessonPage, lessonPlayer } from '../screen/lesson.page'
import { POT_AND_STACK } from './pot-and-stack'

@Component({
  selector: 'app-pot-and-stack',
  imports: [LessonComponent],
  template: '<app-lesson [player]="player" />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PotAndStackPage extends LessonPage {
  readonly player = lessonPlayer(POT_AND_STACK)

  /**
   * Ionic calls this each time the page is about to be shown, not just once. The test is for
   * undefined, so a stored volume of 0 is kept.
   */
  override ionViewWillEnter(): void {
    super.ionViewWillEnter()
    // A device that has lost its volume hears the chips all the same.
    if (volumeSetting.read() === undefined) volumeSetting.write(5)
  }
}
