import { inject } from '@angular/core'
import { AlertController } from '@ionic/angular/alert-controller'
import { GameService } from '../core/game.service'
import { confetti } from '../platform/confetti'
import { ScoreService } from '../services/score.service'
import { GameAlerts } from './game-alerts'
import { showHighscorePopup } from './highscore-popup'
import { askForReview } from './review-prompt'
import type { GameSurroundings } from './timed-game'

/** For a field of a page: it injects. */
export function gameSurroundings() {
  const scoreService = inject(ScoreService)
  return {
    gameService: inject(GameService),
    scoreService,
    alerts: new GameAlerts(inject(AlertController)),
    watchHiScores(game, next) {
      const subscription = scoreService.getGameHiScores(game).subscribe(next)
      return () => subscription.unsubscribe()
    },
    fireConfetti: confetti,
    showHighscorePopup,
    askForReview,
  } satisfies GameSurroundings
}
