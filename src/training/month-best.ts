import { signal } from '@angular/core'
import type { GameSurroundings, HiScore } from './game-surroundings'
import type { GameSettings } from './trainer'

/** The month's best in a game, kept up to date while its screen is in sight. */
export class MonthBest {
  /** Once they are there. */
  readonly hiScores = signal<readonly HiScore[] | undefined>(undefined)
  private end?: () => void

  constructor(
    private readonly settings: Pick<GameSettings, 'game' | 'leaderboard'>,
    private readonly surroundings: Pick<GameSurroundings, 'scoreService' | 'watchHiScores'>,
  ) {}

  get title(): string {
    return `${this.settings.leaderboard} Leaderboard ${this.surroundings.scoreService.monthName}`
  }

  watch(): void {
    this.leave()
    this.end = this.surroundings.watchHiScores(this.settings.game, hiScores => this.hiScores.set(hiScores))
  }

  leave(): void {
    this.end?.()
  }
}
