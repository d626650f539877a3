/*
 * Drives a ToolSession against a stub of the analytics service that stores events as pairs of name
 * and properties. The tests compare that list, so the order of events counts as well as what they
 * carry. The clock is faked, which makes durations exact.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Properties } from '../platform/event-reports'
import { toSnakeCase } from '../services/event-properties'
import type { ToolAnalyticsService } from '../services/tool-analytics.service'
import { ToolSession } from './tool-session'
import { ViewedContext } from './viewed-context'

let events: [string, Properties][]
let context: ViewedContext
let session: ToolSession

beforeEach(() => {
  // Must come before the session is built, because its constructor already reads the clock.
  vi.useFakeTimers()
  events = []
  let sessions = 0
  // Has just the members that ToolSession calls, hence the cast by way of Partial.
  const toolAnalytics = {
    toSnakeCase,
    // The counter starts anew for every test, so the session built below is range_viewer_1.
    createSessionId: (prefix: string) => `${prefix}_${++sessions}`,
    trackOpened: (properties: Properties) => events.push(['opened', properties]),
    trackSessionEnded: (properties: Properties) => events.push(['ended', properties]),
  } as Partial<ToolAnalyticsService> as ToolAnalyticsService
  context = new ViewedContext()
  session = new ToolSession(context, toolAnalytics)
  // Vitest runs the returned function after each test.
  return () => vi.useRealTimers()
})

/** As the page does it: another table is another session, another decision is not. */
function load(isOtherTable = false) {
  // Rotating comes first: a restart sets the loads to zero, and a load recorded before it would
  // count for the old session.
  if (isOtherTable) session.rotateToolSessionForCurrentView()
  session.recordExploredContext()
}

test('a session lasts as long as its context, and ends once', () => {
  // Nothing has begun yet, but the load is counted already.
  load()
  session.trackOpened()
  expect(events).toEqual([
    [
      'opened',
      {
        tool_name: 'range_viewer',
        tool_category: 'research',
        tool_session_id: 'range_viewer_1',
        launch_source: 'route',
        editor_segment: 'tavrun',
        range_name: 'Cash - 100 bb KVX',
        format: 'cash',
        range_type: 'kvx',
        player_count: 6,
        stack_size_bb: 100,
        opening_size: '2_5bb',
      },
    ],
  ])

  context.scenarioChanged('Facing_3bet')
  load()
  load(true)
  // 61,400 ms are 61.4 seconds, which are reported rounded as 61.
  vi.advanceTimersByTime(61_400)
  context.changeFormat('MTT')
  load(true)
  session.trackToolSessionEnded()
  // The session remembers that it has ended, so this second call reports nothing.
  session.trackToolSessionEnded()
  expect(events.slice(1)).toMatchObject([
    [
      'ended',
      {
        tool_session_id: 'range_viewer_1',
        format: 'cash',
        session_duration_seconds: 61,
        range_load_count: 3,
        distinct_context_count: 1,
        save_attempt_count: 0,
        used_custom_ranges: false,
      },
    ],
    ['ended', { tool_session_id: 'range_viewer_2', format: 'mtt', range_load_count: 1 }],
  ])
})

test('a page shown again begins a new session with the next context', () => {
  session.trackOpened()
  session.trackToolSessionEnded()
  // 100 is the stack already, so the key stays the same and the load that follows starts no new
  // session.
  context.changeStack(100)
  load(true)
  context.changePlayers(9)
  load(true)
  session.trackToolSessionEnded()
  expect(events.map(([name, { tool_session_id }]) => `${name} ${tool_session_id}`)).toEqual([
    'opened range_viewer_1',
    'ended range_viewer_1',
    'ended range_viewer_2',
  ])
})
