import { ElementRef, inject } from '@angular/core'
import { AlertController } from '@ionic/angular/alert-controller'
import { confetti } from '../platform/confetti'
import { painted } from '../platform/painted'
import { Levels } from '../services/levels'
import { PlayerSession } from '../services/player-session'
import { ScoreService, type MonthlyHiScore, type ScoreGame } from '../services/score.service'
import { playSound, type SoundName } from '../services/sounds'
import { cardsShown } from '../table/card-pictures'
import { GameAlerts } from './game-alerts'
import { closeHighscorePopup, showHighscorePopup } from './highscore-popup'
import { askForReview } from './review-prompt'

export type HiScore = Pick<MonthlyHiScore, 'userName' | 'totalScore'>

/** What a game needs of the app around it. */
export interface GameSurroundings {
  session: Pick<PlayerSession, 'player'>
  levels: Pick<Levels, 'of' | 'load' | 'reach'>
  scoreService: Pick<ScoreService, 'monthName' | 'saveScore'>
  alerts: Pick<GameAlerts, 'askMode' | 'explain' | 'close'>
  /** Calls back now and after every change. Returns what ends it. */
  watchHiScores(game: ScoreGame, next: (hiScores: HiScore[]) => void): () => void
  playSound(name: SoundName): void
  fireConfetti(): void
  /** Goes on once what has changed is on the screen. */
  whenPainted(goOn: () => void): void
  /** Goes on once the player sees the cards of the question. */
  whenCardsShow(goOn: () => void): void
  showHighscorePopup(): void
  closeHighscorePopup(): void
  askForReview(): void
}

/** For a field of a page: it injects. */
export function gameSurroundings() {
  const scoreService = inject(ScoreService)
  const { nativeElement: screen } = inject<ElementRef<HTMLElement>>(ElementRef)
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
    whenCardsShow: goOn => void cardsShown(screen).then(goOn),
    showHighscorePopup,
    closeHighscorePopup,
    askForReview,
  } satisfies GameSurroundings
}
