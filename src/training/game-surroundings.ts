import { inject } from '@angular/core'
import { AlertController } from '@ionic/angular/alert-controller'
import { confetti } from '../platform/confetti'
import { painted } from '../platform/painted'
import { Levels } from '../services/levels'
import { PlayerSession } from '../services/player-session'
import { ScoreService } from '../services/score.service'
import { playSound } from '../services/sounds'
import { GameAlerts } from './game-alerts'
import { closeHighscorePopup, showHighscorePopup } from './highscore-popup'
import { askForReview } from './review-prompt'
import type { GameSurroundings } from './timed-game'

/** For a field of a page: it injects. */
export function gameSurroundings() {
  const scoreService = inject(ScoreService)
  return {
    session: inject(PlayerSession),
    levels: inject(Levels),
    scoreService,
    alerts: new GameAlerts(inject(AlertController)),
    watchHiScores(game, next) {
      const subscription = scoreService.getGameHiScores(game).subscribe(next)
      return () => subscription.unsubscribe()
    },
    playSound,
    fireConfetti: confetti,
    whenPainted: goOn => void painted().then(goOn),
    showHighscorePopup,
    closeHighscorePopup,
    askForReview,
  } satisfies GameSurroundings
}
