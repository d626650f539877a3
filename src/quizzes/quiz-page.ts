import { Directive, type OnInit } from '@angular/core'
import type { Quiz } from './quiz'

/** When a quiz starts, and when it ends for good. */
@Directive()
export abstract class QuizPage<Q extends Quiz<unknown>> implements OnInit {
  abstract readonly quiz: Q

  ngOnInit(): void {
    this.quiz.game.start()
  }

  ionViewWillEnter(): void {
    this.quiz.game.enter()
  }

  ionViewWillLeave(): void {
    this.quiz.game.leave()
  }
}
