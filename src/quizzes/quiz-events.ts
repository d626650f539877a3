import type { Properties } from '../platform/event-reports'
import type { TrainerAnalyticsService } from '../services/trainer-analytics.service'
import type { TimedGame } from '../training/timed-game'
import type { GameEvents } from '../training/trainer'

/** The reports of one quiz. A session starts with the choice of play or practice, and ends once. */
export class QuizEvents implements GameEvents {
  private trainerSessionId = ''
  private sessionRuns = false

  constructor(
    private readonly trainer: string,
    private readonly trainerAnalytics: TrainerAnalyticsService,
    /** What a quiz adds to every event. */
    private readonly ownProperties: () => Properties = () => ({}),
  ) {}

  launched(game: TimedGame<unknown>): void {
    this.trainerSessionId = this.trainerAnalytics.createSessionId(this.trainer)
    this.sessionRuns = false
    this.trainerAnalytics.trackLaunchRequested({ ...this.buildTrainerProperties(game), launch_source: 'route' })
  }

  modeChosen(game: TimedGame<unknown>): void {
    if (this.sessionRuns) return
    this.sessionRuns = true
    this.trainerAnalytics.trackSessionStarted(this.buildTrainerSessionProperties(game))
  }

  levelStarted(game: TimedGame<unknown>): void {
    this.trainerAnalytics.trackLevelStarted({
      ...this.buildTrainerSessionProperties(game),
      next_level_number: game.userLevel(),
    })
  }

  ended(game: TimedGame<unknown>, reason: string): void {
    if (!this.sessionRuns) return
    this.sessionRuns = false
    const answered = game.sessionCorrectAnswers + game.nrMistakes()
    this.trainerAnalytics.trackSessionEnded({
      ...this.buildTrainerSessionProperties(game),
      end_reason: this.trainerAnalytics.toSnakeCase(reason),
      session_result: reason === 'left_page' ? 'abandoned' : 'failed',
      correct_answers: game.sessionCorrectAnswers,
      mistake_count: game.nrMistakes(),
      questions_answered: answered,
      accuracy_percent: answered === 0 ? 100 : Math.round((game.sessionCorrectAnswers / answered) * 100),
      score: game.score(),
    })
  }

  /** The time limit is told in ticks, as it always was. */
  private buildTrainerProperties(game: TimedGame<unknown>): Properties {
    return {
      trainer_name: this.trainer,
      exercise: this.trainer,
      trainer_session_id: this.trainerSessionId,
      ...this.ownProperties(),
      question_goal: game.questionsOnLevel(),
      time_limit_seconds: game.clock.gameTime(),
    }
  }

  private buildTrainerSessionProperties(game: TimedGame<unknown>): Properties {
    return {
      ...this.buildTrainerProperties(game),
      session_mode: game.practice() ? 'practice' : 'play',
      level_name: this.trainerAnalytics.toSnakeCase(game.currentLevel()),
      level_number: game.userLevel(),
    }
  }
}
