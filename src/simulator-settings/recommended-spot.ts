import { inPercent } from '../core/percent'
import { spotOfPair, type PreflopScenarioCategory } from '../core/spots'
import { ALL_HANDS, type RangeTable } from '../core/starting-hands'
import { chartOfSpot, DecisionChart } from '../ranges/decision-chart'
import type { Corner, Corners } from '../ranges/range-chart.component'
import type { HandDeviation } from '../services/hand-deviations'
import { hasRoomToImprove, practiceValue } from '../services/practice-value'
import type { PreflopPositionSummary, PreflopScenarioSummary } from '../services/preflop-stats'

/** The seats in which practice pays most. */
export interface RecommendedSpot {
  scenario: PreflopScenarioCategory
  positionPair: string
  /** In whole percent. */
  accuracy: number
}

/** The kind of spot to look for one in. Among equals the first wins. */
export function scenarioToImprove(rows: readonly PreflopScenarioSummary[]): PreflopScenarioCategory | undefined {
  const values = rows.map(row => (hasRoomToImprove(row) ? practiceValue(row.scenario, row) : 0))
  const best = Math.max(...values)
  return best > 0 ? rows[values.indexOf(best)].scenario : undefined
}

/** The weakest seats that tell enough. */
export function recommendSpot(
  scenario: PreflopScenarioCategory,
  seats: readonly PreflopPositionSummary[],
): RecommendedSpot | undefined {
  const weakest = seats.find(hasRoomToImprove)
  return (
    weakest && {
      scenario,
      positionPair: weakest.positionPair,
      accuracy: inPercent(weakest.correctHands, weakest.totalHands),
    }
  )
}

export const spotTitle = ({ scenario, positionPair }: RecommendedSpot): string =>
  scenario === 'Unopened pot' ? `Open from ${positionPair}` : `${scenario} — ${positionPair}`

const IMPORTANCE: Readonly<Partial<Record<PreflopScenarioCategory, readonly [weak: string, strong: string]>>> = {
  'Unopened pot': ['Common spot with room to improve', 'Common spot, accuracy matters'],
  'Opponent raised': ['Common spot with room to improve', 'Common spot, accuracy matters'],
  'Opponent 3-bet': ['Important spot with room to improve', 'Important spot, get it right'],
}
const RARE = ['Rare spot with room to improve', 'Rare spot, worth improving'] as const

export const spotInsight = ({ scenario, accuracy }: RecommendedSpot): string =>
  (IMPORTANCE[scenario] ?? RARE)[accuracy < 80 ? 0 : 1]

/** What to do in the spot, hand by hand. None against a 5-bet, where only a call is left. */
export function spotChart({ scenario, positionPair }: RecommendedSpot, table: RangeTable): DecisionChart | undefined {
  const spot = spotOfPair(scenario, positionPair)
  if (!spot || scenario === 'Opponent 5-bet') return undefined
  const { raise, call } = chartOfSpot(table, spot)
  const played = ALL_HANDS.map(hand => [hand, Math.min((raise[hand] ?? 0) + (call[hand] ?? 0) || 1, 1)])
  return new DecisionChart(raise, call, Object.fromEntries(played))
}

const CORNER_SIZES = [12, 15, 18]

const byCount = (mistakes: readonly HandDeviation[]) => [...mistakes].sort((one, other) => other.count - one.count)

/** Marks the hands that were misplayed, by what was done with them most often. */
export function mistakeCorners(mistakes: readonly HandDeviation[]): Corners | undefined {
  if (mistakes.length === 0) return undefined
  // Of two corners for one hand the last one counts.
  const rareFirst = byCount(mistakes).reverse()
  const corners = rareFirst.map(({ hand, heroAction, count }) => {
    const action = heroAction.toLowerCase() as Corner['action']
    return [hand, { action, size: CORNER_SIZES[Math.min(count, 3) - 1] }]
  })
  return Object.fromEntries(corners)
}

/** The three most frequent mistakes in words: "AKo: you often call, should raise". */
export function topMistakes(mistakes: readonly HandDeviation[]): string[] {
  return byCount(mistakes)
    .slice(0, 3)
    .map(({ hand, heroAction, correctAction, count }) => {
      const often = count >= 3 ? ' often' : ''
      return `${hand}: you${often} ${heroAction.toLowerCase()}, should ${correctAction.toLowerCase()}`
    })
}
