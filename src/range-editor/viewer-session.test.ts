/*
 * Drives a ViewerSession with a stub of logEvent and compares the events it stores. The tests
 * replace the context, as each change gives a new one, and then load in the order the page uses.
 * They show which changes begin a new session, and which session the loads and edits are counted
 * for.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Properties } from '../platform/event-reports'
import { ViewedContext } from './viewed-context'
import { ViewerSession } from './viewer-session'

let events: [string, Properties][]
let context: ViewedContext
let session: ViewerSession

beforeEach(() => {
  vi.useFakeTimers()
  events = []
  const ids: unknown[] = []
  const analytics = {
    // Session ids are replaced by their order of appearance, 1 for the first, so the tests needn't
    // know the ids themselves.
    logEvent(name: string, { tool_session_id: id, ...properties }: Properties = {}) {
      if (!ids.includes(id)) ids.push(id)
      events.push([name, { ...properties, session: ids.indexOf(id) + 1 }])
    },
  }
  context = new ViewedContext()
  // A function, so that the session sees the context that a test assigns later.
  session = new ViewerSession(() => context, analytics)
  return () => vi.useRealTimers()
})

/** As the page does it: another table is another session, another decision is not. */
function load(isOtherTable = false) {
  // Ends the old session before the new load is counted.
  if (isOtherTable) session.rotateToolSessionForCurrentView()
  session.recordExploredContext()
}

test('a session lasts as long as its context, and ends once', () => {
  load()
  session.trackOpened()
  expect(events).toEqual([
    [
      'tool_opened',
      {
        tool_name: 'range_viewer',
        tool_category: 'research',
        session: 1,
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

  context = context.scenarioChanged('Facing_3bet')
  load()
  // The scenario is not part of the key, so this is still the first session, and its third load.
  load(true)
  vi.advanceTimersByTime(61_400)
  context = context.changeFormat('MTT')
  // The format is part of the key. The first session ends with three loads, and this load is the
  // first of the second.
  load(true)
  session.trackToolSessionEnded()
  session.trackToolSessionEnded()
  // Extra properties are ignored, but the number of events must match, so the second call to end
  // adds none.
  expect(events.slice(1)).toMatchObject([
    [
      'tool_session_ended',
      {
        session: 1,
        format: 'cash',
        session_duration_seconds: 61,
        range_load_count: 3,
        distinct_context_count: 1,
        save_attempt_count: 0,
        used_custom_ranges: false,
      },
    ],
    ['tool_session_ended', { session: 2, format: 'mtt', range_load_count: 1 }],
  ])
})

test('a session tells what the player did to ranges of his own', () => {
  session.trackOpened()
  context = context.segmentChanged('custom').rangeChange('Mine')
  // The built-in session ends before this load is recorded, so it reports no custom ranges.
  load(true)
  session.count('hand_edit_count')
  session.count('hand_edit_count')
  // Reports an action without counting it, which is why delete_count stays 0 below.
  session.trackCommitAction('delete_range_collection')
  // No collection is chosen any more. That changes the key, and the event that ends the session
  // still names Mine.
  context = context.rangeChange('')
  load(true)
  expect(events.slice(1)).toMatchObject([
    ['tool_session_ended', { editor_segment: 'tavrun', used_custom_ranges: false }],
    ['tool_commit_action', { editor_segment: 'custom', range_name: 'Mine', action_name: 'delete_range_collection' }],
    ['tool_session_ended', { range_name: 'Mine', hand_edit_count: 2, delete_count: 0, used_custom_ranges: true }],
  ])
})

test('a page shown again begins a new session with the next context', () => {
  session.trackOpened()
  session.trackToolSessionEnded()
  // The same stack gives the same key, so the ended session is not restarted here.
  context = context.changeStack(100)
  load(true)
  context = context.changePlayers(9)
  // Nine players make a new key. The old session is not reported a second time, and the new one
  // begins without a tool_opened event.
  load(true)
  session.trackToolSessionEnded()
  expect(events.map(([name, properties]) => [name, properties['session']])).toEqual([
    ['tool_opened', 1],
    ['tool_session_ended', 1],
    ['tool_session_ended', 2],
  ])
})
