import type { AnalyticsService } from '../services/analytics.service'
import { ToolSession } from '../services/tool-session'
import type { EquityMode } from './calculation'

/** Counts what is calculated from the opening of the page until it is left, and reports it. */
export class CalculatorSession {
  private readonly session: ToolSession
  private readonly equityCalculations: Record<EquityMode, number> = {
    hand_vs_hand: 0,
    hand_vs_range: 0,
    range_vs_range: 0,
  }
  private profitabilityCalculations = 0

  /** The segment is "cards" or "range", whichever the player looks at. */
  constructor(
    analytics: Pick<AnalyticsService, 'logEvent'>,
    private readonly segment: () => string,
  ) {
    this.session = new ToolSession('odds_calculator', analytics)
  }

  trackOpened(): void {
    this.session.trackOpened({ segment: this.segment(), launch_source: 'route' })
  }

  recordEquityCalculation(mode: EquityMode): void {
    this.equityCalculations[mode]++
  }

  recordProfitabilityCalculation(): void {
    this.profitabilityCalculations++
  }

  trackToolSessionEnded(): void {
    const { hand_vs_hand, hand_vs_range, range_vs_range } = this.equityCalculations
    this.session.trackSessionEnded({
      segment: this.segment(),
      total_calculation_count: hand_vs_hand + hand_vs_range + range_vs_range + this.profitabilityCalculations,
      hand_vs_hand_equity_calculation_count: hand_vs_hand,
      hand_vs_range_equity_calculation_count: hand_vs_range,
      range_vs_range_equity_calculation_count: range_vs_range,
      profitability_calculation_count: this.profitabilityCalculations,
    })
  }
}
