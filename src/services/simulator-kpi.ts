import type { StatsId } from '../core/range-families'
import type { SimulatorSessionStats } from './simulator-session'

export const NO_COUNTS = {
  totalSessions: 0,
  totalHands: 0,
  totalDecisions: 0,
  correctDecisions: 0,
  totalMistakes: 0,
  preflopDecisions: 0,
  preflopCorrect: 0,
  flopDecisions: 0,
  flopCorrect: 0,
  turnDecisions: 0,
  turnCorrect: 0,
  riverDecisions: 0,
  riverCorrect: 0,
}

type KpiCounts = typeof NO_COUNTS

/** A player's key figures with one family of ranges. */
export interface SimulatorKpi extends KpiCounts {
  range: StatsId
  lastSessionDate: Date | null
}

/** What a session adds. */
export const countsOf = (stats: SimulatorSessionStats): KpiCounts => ({
  totalSessions: 1,
  totalHands: stats.totalHands,
  totalDecisions: stats.totalDecisions,
  correctDecisions: stats.correctDecisions,
  totalMistakes: stats.mistakes,
  preflopDecisions: stats.preflopStats.decisions,
  preflopCorrect: stats.preflopStats.correct,
  flopDecisions: stats.flopStats.decisions,
  flopCorrect: stats.flopStats.correct,
  turnDecisions: stats.turnStats.decisions,
  turnCorrect: stats.turnStats.correct,
  riverDecisions: stats.riverStats.decisions,
  riverCorrect: stats.riverStats.correct,
})
