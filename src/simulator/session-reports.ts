import type { AnalyticsService } from '../services/analytics.service'
import type { TrainerAnalyticsService } from '../services/trainer-analytics.service'
import type { TimedGame } from '../training/timed-game'
import type { GameEvents } from '../training/trainer'
import type { Hand } from '../hands/hand'
import { trackSimulatorDeviceHandMilestones, type HandMilestones } from './hand-milestones'
import { Session } from './session'
import {
  buildSimulatorInteractionProperties,
  buildTrainerErrorProperties,
  buildTrainerSessionEndProperties,
  buildTrainerSessionStartProperties,
  type Reported,
} from './session-events'
import { storedTable, type Table } from './spot-choice'

export interface Reporters {
  analytics: Pick<AnalyticsService, 'logEvent'>
  trainerAnalytics: Pick<
    TrainerAnalyticsService,
    'createSessionId' | 'trackSessionStarted' | 'trackSessionEnded' | 'trackSessionInitFailed'
  >
  lifecycleAnalytics: HandMilestones
}

/** Keeps the session, and reports its start and end. It ends with a game over or a summary, never by leaving. */
export class SessionReports implements GameEvents, Reported {
  session = new Session()
  trainerSessionId = ''
  game!: TimedGame<unknown>
  private isRunning = false

  constructor(
    private readonly reporters: Reporters,
    readonly practisesSpot: boolean,
  ) {}

  get table(): Table {
    return storedTable()
  }

  launched(game: TimedGame<unknown>): void {
    this.game = game
    this.session = new Session()
    this.trainerSessionId = this.reporters.trainerAnalytics.createSessionId('simulator')
  }

  modeChosen(): void {
    this.isRunning = true
    this.reporters.trainerAnalytics.trackSessionStarted(buildTrainerSessionStartProperties(this))
  }

  levelStarted(): void {
    // The session goes on from level to level.
  }

  ended(_game: TimedGame<unknown>, reason: string): void {
    if (!this.isRunning || reason === 'left_page') return
    this.isRunning = false
    this.reporters.trainerAnalytics.trackSessionEnded(buildTrainerSessionEndProperties(this, reason))
  }

  trackSessionInitFailed(message: string): void {
    this.reporters.trainerAnalytics.trackSessionInitFailed({
      ...buildTrainerErrorProperties(this),
      error_message: message.slice(0, 100),
      initialization_phase: 'ng_on_init',
    })
  }

  /** Whether the answer counts. With the first one of a hand the hand does too. */
  recordPracticeDecision(hand: Hand, correct: boolean): boolean {
    const { practiceHandsPlayed } = this.session
    const counts = this.session.recordPracticeDecision(hand, correct)
    if (this.session.practiceHandsPlayed > practiceHandsPlayed) {
      trackSimulatorDeviceHandMilestones(this.reporters.lifecycleAnalytics, this)
    }
    return counts
  }

  trackSimulatorGameplanOpened(source: 'table_info_icon' | 'wrong_answer_alert', street: string): void {
    this.reporters.analytics.logEvent('simulator_gameplan_opened', {
      ...buildSimulatorInteractionProperties(this),
      source_surface: source,
      current_street: street,
      view_type: 'hand_context',
    })
  }
}
