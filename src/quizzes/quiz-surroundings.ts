import { inject } from '@angular/core'
import { CardsService } from '../core/cards.service'
import { openArticle } from '../platform/website'
import { RangeService } from '../ranges/range.service'
import { TrainerAnalyticsService } from '../services/trainer-analytics.service'
import { PlayerService } from '../strategy/player.service'
import { gameSurroundings } from '../training/game-surroundings'
import type { QuizSurroundings } from './quiz'
import { QuizCards } from './quiz-cards'

/** For a field of a page: it injects. */
export const quizSurroundings = (): QuizSurroundings => ({
  ...gameSurroundings(),
  cards: new QuizCards(inject(CardsService), inject(PlayerService), inject(RangeService)),
  trainerAnalytics: inject(TrainerAnalyticsService),
  openArticle,
})
