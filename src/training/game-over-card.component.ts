import { Component, inject, Input } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { NavController } from '@ionic/angular/nav-controller'
import { LeaderboardComponent } from './leaderboard.component'
import type { TimedGame } from './timed-game'

/**
 * The end of a game. A trainer may put its own figures (`summary`), its list of mistakes (`mistakes`), the button that
 * asks them again (`replay`) and further buttons between the tags.
 */
@Component({
  selector: 'app-game-over-card',
  imports: [IonButton, LeaderboardComponent],
  templateUrl: './game-over-card.component.html',
  styleUrl: './game-over-card.component.css',
})
export class GameOverCardComponent {
  @Input({ required: true }) game!: TimedGame<unknown>
  @Input() heading = 'Game Over'
  /** Whether there is a list of mistakes to show in place of the leaderboard. */
  @Input() hasMistakes = false
  @Input() hidesEmptyLeaderboard = false

  private readonly navigation = inject(NavController)

  /** Practice ends with what the player did, and without score and leaderboard. */
  get isSummary(): boolean {
    return this.game.practice && !this.game.replay
  }

  /** After practice there is nothing else to list. */
  get showsMistakes(): boolean {
    return this.game.showMistakes || (this.isSummary && this.hasMistakes)
  }

  goAccount(): void {
    void this.navigation.navigateForward('account/signup')
  }
}
