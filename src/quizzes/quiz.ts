import type { Signal } from '@angular/core'
import type { AnalyticsService } from '../services/analytics.service'
import type { PokerTable } from '../table/poker-table'
import type { GameSurroundings } from '../training/game-surroundings'
import type { TimedGame } from '../training/timed-game'
import type { AnswerButton, GameSettings } from '../training/trainer'
import type { QuizCards } from './quiz-cards'

/** One of the three quizzes as its screen shows it. */
export interface Quiz<Answer> {
  readonly game: TimedGame<Answer>
  readonly table: Signal<PokerTable>
  readonly answers: Signal<readonly AnswerButton<Answer>[]>
  /** Stands over the answers. */
  readonly question?: Signal<string>
  goTutorial(): void
}

/** What the quizzes use of the app. */
export interface QuizSurroundings extends GameSurroundings {
  cards: QuizCards
  analytics: Pick<AnalyticsService, 'logEvent'>
  openArticle(path: string): void
}

/** What the three have in common. */
export const QUIZ_SETTINGS = {
  untilChosen: 'play',
  rightFlash: 500,
  dealsBehindLevelCard: true,
} satisfies Partial<GameSettings>
