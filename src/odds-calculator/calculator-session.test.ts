import { expect, test, vi } from 'vitest'
import type { Properties } from '../platform/event-reports'
import { CalculatorSession } from './calculator-session'

test('a visit is reported once, with what was calculated', () => {
  vi.useFakeTimers()
  const events: Properties[] = []
  const analytics = { logEvent: (_name: string, properties: Properties = {}) => events.push(properties) }
  let segment = 'cards'
  const session = new CalculatorSession(analytics, () => segment)
  session.trackOpened()
  segment = 'range'
  for (const mode of ['hand_vs_hand', 'hand_vs_range', 'hand_vs_range', 'range_vs_range'] as const) {
    session.recordEquityCalculation(mode)
  }
  session.recordProfitabilityCalculation()
  vi.advanceTimersByTime(1_400)
  session.trackToolSessionEnded()
  session.trackToolSessionEnded()
  vi.useRealTimers()

  const base = {
    tool_name: 'odds_calculator',
    tool_category: 'research',
    tool_session_id: expect.stringMatching(/^odds_calculator_/),
  }
  expect(events).toEqual([
    { ...base, segment: 'cards', launch_source: 'route' },
    {
      ...base,
      segment: 'range',
      session_duration_seconds: 1,
      total_calculation_count: 5,
      hand_vs_hand_equity_calculation_count: 1,
      hand_vs_range_equity_calculation_count: 2,
      range_vs_range_equity_calculation_count: 1,
      profitability_calculation_count: 1,
    },
  ])
})
