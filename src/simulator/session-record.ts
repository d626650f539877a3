import { appInfo } from '../platform/app-info'
import { platformSetting } from '../services/device-id.service'
import { pokerExperience } from '../services/poker-experience'
import type { SessionDecision, SimulatorSessionStats, StreetCounts } from '../services/simulator-session'
import type { Street } from '../strategy/action-sequence'
import { simulatorSettings, stackDepth } from '../training/simulator-options'
import type { TimedGame } from '../training/timed-game'
import { handLog } from './hand-log'
import type { Session } from './session'
import { sessionDecision } from './session-decision'
import type { Table } from './spot-choice'

const countsOf = (decisions: readonly SessionDecision[], street: Street): StreetCounts => {
  const onStreet = decisions.filter(decision => decision.street === street)
  return { decisions: onStreet.length, correct: onStreet.filter(({ correct }) => correct).length }
}

/** What has been stored of a session already, when its player left it and came back. */
export interface Stored {
  at: number
  hands: number
  answers: number
}

/** The session since it was stored last. */
export function sessionRecord(
  session: Session,
  stored: Stored,
  { range, players }: Table,
  game: TimedGame<unknown>,
): SimulatorSessionStats {
  const decisions = session.answers.slice(stored.answers).map(sessionDecision)
  const correctDecisions = decisions.filter(({ correct }) => correct).length
  const trainingMode = simulatorSettings.trainingMode.read()
  return {
    range,
    rangeDisplay: range,
    focusArea: trainingMode === 'full-hand' ? 'fullhand' : trainingMode,
    mode: game.practice() ? 'practice' : 'play',
    gameType: simulatorSettings.gameType.read() ?? 'cash',
    players: players === 6 ? '6-max' : '9-max',
    stackSize: stackDepth(range),
    level: pokerExperience.read() ?? 'intermediate',
    totalHands: session.practiceHandsPlayed - stored.hands,
    totalDecisions: decisions.length,
    correctDecisions,
    mistakes: decisions.length - correctDecisions,
    preflopStats: countsOf(decisions, 'preflop'),
    flopStats: countsOf(decisions, 'flop'),
    turnStats: countsOf(decisions, 'turn'),
    riverStats: countsOf(decisions, 'river'),
    score: game.score(),
    durationSeconds: Math.round((Date.now() - stored.at) / 1000),
    timestamp: new Date(),
    appVersion: appInfo.version,
    platform: platformSetting.read() || 'unknown',
    decisions,
    handLog: session.hands.flatMap((hand, index) => (index < stored.hands ? [] : handLog(hand, index + 1))),
  }
}
