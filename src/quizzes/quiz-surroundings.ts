import { inject } from '@angular/core'
import { openArticle } from '../platform/website'
import { AnalyticsService } from '../services/analytics.service'
import { gameSurroundings } from '../training/game-surroundings'
import type { QuizSurroundings } from './quiz'
import { QuizCards } from './quiz-cards'

/** For a field of a page: it injects. */
export const quizSurroundings = (): QuizSurroundings => ({
  ...gameSurroundings(),
  cards: new QuizCards(),
  analytics: inject(AnalyticsService),
  openArticle,
})
