import { getStatsId, type RangeFamilyName, type StatsId } from '../core/range-families'
import {
  getScenarioCategoryFromPreflopScenario,
  parseSpot,
  positionPair,
  type PreflopScenarioCategory,
} from '../core/spots'
import type { StartingHandKey } from '../core/starting-hands'
import type { SessionDecision } from './simulator-session'

/** One wrong action with one hand in one spot, and how often a player took it. */
export interface HandDeviation {
  range: StatsId
  scenario: PreflopScenarioCategory
  positionPair: string
  hand: StartingHandKey
  heroAction: string
  /** One action, or "Raise or Call". */
  correctAction: string
  count: number
}

/** A session's wrong answers before the flop, by the id under which each is stored. */
export function deviationsOf(
  range: RangeFamilyName,
  decisions: readonly SessionDecision[],
): ReadonlyMap<string, HandDeviation> {
  const deviations = new Map<string, HandDeviation>()
  for (const decision of decisions) {
    const spot = decision.street === 'preflop' && !decision.correct && parseSpot(decision.preflopScenarioText)
    if (!spot) continue
    const deviation = {
      range: getStatsId(range),
      scenario: getScenarioCategoryFromPreflopScenario(decision.preflopScenarioText),
      positionPair: positionPair(spot),
      hand: decision.handDescription,
      heroAction: decision.heroAction,
    }
    const id = Object.values(deviation).join('|')
    const { correctAction, count } = deviations.get(id) ?? { correctAction: decision.correctAction, count: 0 }
    deviations.set(id, { ...deviation, correctAction, count: count + 1 })
  }
  return deviations
}
