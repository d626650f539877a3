import { Directive, inject } from '@angular/core'
import { NavController } from '@ionic/angular/nav-controller'
import { GameService } from '../../core/game.service'
import { confetti } from '../../platform/confetti'
import type { Lesson } from '../player/lesson'
import { ScenePlayer } from '../player/scene-player'

/** For a field of a page: it injects. */
export function lessonPlayer(lesson: Lesson): ScenePlayer {
  const gameService = inject(GameService)
  const navigation = inject(NavController)
  return new ScenePlayer(lesson, {
    playSound: name => gameService.playSound(name),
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
