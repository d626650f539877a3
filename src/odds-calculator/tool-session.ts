import type { Properties } from '../platform/event-reports'
import type { ToolAnalyticsService } from '../services/tool-analytics.service'
import type { EquityMode } from './calculation'

/** Counts what is calculated from the opening of the page until it is left, and reports it. */
export class ToolSession {
  private readonly id = this.toolAnalytics.createSessionId('odds_calculator')
  private readonly startedAt = Date.now()
  private ended = false
  private readonly equityCalculations: Record<EquityMode, number> = {
    hand_vs_hand: 0,
    hand_vs_range: 0,
    range_vs_range: 0,
  }
  private profitabilityCalculations = 0

  /** The segment is "cards" or "range", whichever the player looks at. */
  constructor(
    private readonly toolAnalytics: ToolAnalyticsService,
    private readonly segment: () => string,
  ) {}

  trackOpened(): void {
    this.toolAnalytics.trackOpened({ ...this.properties(), launch_source: 'route' })
  }

  recordEquityCalculation(mode: EquityMode): void {
    this.equityCalculations[mode]++
  }

  recordProfitabilityCalculation(): void {
    this.profitabilityCalculations++
  }

  /** Once, however often the page is left. */
  trackToolSessionEnded(): void {
    if (this.ended) return
    this.ended = true
    const { hand_vs_hand, hand_vs_range, range_vs_range } = this.equityCalculations
    this.toolAnalytics.trackSessionEnded({
      ...this.properties(),
      session_duration_seconds: Math.max(0, Math.round((Date.now() - this.startedAt) / 1000)),
      total_calculation_count: hand_vs_hand + hand_vs_range + range_vs_range + this.profitabilityCalculations,
      hand_vs_hand_equity_calculation_count: hand_vs_hand,
      hand_vs_range_equity_calculation_count: hand_vs_range,
      range_vs_range_equity_calculation_count: range_vs_range,
      profitability_calculation_count: this.profitabilityCalculations,
    })
  }

  private properties(): Properties {
    return {
      tool_name: 'odds_calculator',
      tool_category: 'research',
      tool_session_id: this.id,
      segment: this.segment(),
    }
  }
}
