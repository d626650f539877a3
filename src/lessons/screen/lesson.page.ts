import { Directive, inject } from '@angular/core'
import { NavController } from '@ionic/angular/nav-controller'
import { confetti } from '../../platform/confetti'
import { playSound } from '../../services/sounds'
import type { Lesson } from '../player/lesson'
import { ScenePlayer } from '../player/scene-player'

/** For a field of a page: it injects. */
export function lessonPlayer(lesson: Lesson): ScenePlayer {
  const navigation = inject(NavController)
  return new ScenePlayer(lesson, {
    playSound,
    fireConfetti: confetti,
    leave: () => void navigation.navigateBack('/fundamentals'),
  })
}

/** A lesson begins anew whenever its page is shown, and nothing of it goes on after that. */
@Directive()
export abstract class LessonPage {
  abstract readonly player: ScenePlayer

  ionViewWillEnter(): void {
    this.player.start()
  }

  ionViewWillLeave(): void {
    this.player.end()
  }
}
