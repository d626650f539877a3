import { appInfo } from '../platform/app-info'
import { platformSetting } from '../services/device-id.service'
import { pokerExperience } from '../services/poker-experience'
import type {
  SessionDecision,
  SessionHandLogEntry,
  SimulatorSessionStats,
  StreetCounts,
} from '../services/simulator-session'
import type { Street } from '../strategy/action-sequence'
import type { TimedGame } from '../training/timed-game'
import { handLog } from './hand-log'
import type { PlayedSession } from './played-session'
import type { Progress } from './running-record'
import { sessionDecision } from './session-decision'
import type { Table } from './stored-table'

const countsOf = (decisions: readonly SessionDecision[], street: Street): StreetCounts => {
  const onStreet = decisions.filter(decision => decision.street === street)
  return { decisions: onStreet.length, correct: onStreet.filter(({ correct }) => correct).length }
}

/** Nobody reads more of them. */
const HANDS_LOGGED = 50

function logOf(
  { hands }: PlayedSession,
  first: number,
  gameType: SimulatorSessionStats['gameType'],
): SessionHandLogEntry[] {
  const log: SessionHandLogEntry[] = []
  for (let hand = first; hand < hands.length && log.length < HANDS_LOGGED; hand++) {
    log.push(...handLog(hands[hand], hand + 1, gameType))
  }
  return log
}

/** The session from there on. */
export function sessionRecord(
  session: PlayedSession,
  before: Progress,
  { range, stackSize, players, trainingMode, gameType = 'cash' }: Table,
  game: TimedGame<unknown>,
): SimulatorSessionStats {
  const decisions = session.answers.slice(before.answers).map(sessionDecision)
  const correctDecisions = decisions.filter(({ correct }) => correct).length
  return {
    range,
    rangeDisplay: range,
    focusArea: trainingMode === 'full-hand' ? 'fullhand' : trainingMode,
    mode: game.practice() ? 'practice' : 'play',
    gameType,
    players: players === 6 ? '6-max' : '9-max',
    stackSize,
    level: pokerExperience.read() ?? 'intermediate',
    totalHands: session.practiceHandsPlayed - before.hands,
    totalDecisions: decisions.length,
    correctDecisions,
    mistakes: decisions.length - correctDecisions,
    preflopStats: countsOf(decisions, 'preflop'),
    flopStats: countsOf(decisions, 'flop'),
    turnStats: countsOf(decisions, 'turn'),
    riverStats: countsOf(decisions, 'river'),
    score: game.standing().score,
    durationSeconds: Math.round((Date.now() - before.at) / 1000),
    timestamp: new Date(),
    appVersion: appInfo.version,
    platform: platformSetting.read() || 'unknown',
    decisions,
    handLog: logOf(session, before.hands, gameType),
  }
}
