/*
 * Collects what happens between two changes of the viewed ranges, and passes it on to a
 * ToolSession together with the context the session began in. The page rotates before a load and
 * records after it; that order decides which session a load belongs to. The counters and the
 * beginning context change together at a rotation, so an event doesn't mix two sessions.
 */
import type { Properties } from '../platform/event-reports'
import type { AnalyticsService } from '../services/analytics.service'
import { toSnakeCase } from '../services/event-properties'
import { ToolSession } from '../services/tool-session'
import type { ViewedContext } from './viewed-context'

/** What the player does to ranges of his own. */
const NO_CHANGES = {
  hand_edit_count: 0,
  save_attempt_count: 0,
  save_failure_count: 0,
  create_count: 0,
  delete_count: 0,
}

/** One session for each family and table size that is looked at. Scenario and seats don't count as new. */
export class ViewerSession {
  private readonly session: ToolSession
  private loads = 0
  /**
   * Replaced, never changed in place, so NO_CHANGES keeps its zeros and can be assigned again.
   */
  private changes = NO_CHANGES
  private usedCustomRanges = false
  private readonly exploredKeys = new Set<string>()
  /** The context in which the session began; all its events carry it. */
  private begunIn?: Properties

  /**
   * The context is asked for at each use, because every change in the viewer makes a new object.
   */
  constructor(
    private readonly context: () => ViewedContext,
    analytics: Pick<AnalyticsService, 'logEvent'>,
  ) {
    this.session = new ToolSession('range_viewer', analytics)
  }

  /** Once, when the page shows its first range. */
  trackOpened(): void {
    this.begunIn = this.currentContext()
    this.session.trackOpened({ ...this.begunIn, launch_source: 'route' })
  }

  /** Before the load of another context. */
  rotateToolSessionForCurrentView(): void {
    const current = this.currentContext()
    // Before the first begin there is nothing to end, and the current context just becomes the
    // beginning.
    if (this.begunIn && keyOf(this.begunIn) !== keyOf(current)) {
      // Has to come before the resets and before begunIn is replaced, since it reports the old
      // values of both.
      this.trackToolSessionEnded()
      this.session.restart()
      this.loads = 0
      this.changes = NO_CHANGES
      this.usedCustomRanges = false
      this.exploredKeys.clear()
    }
    this.begunIn = current
  }

  /** After every load. */
  recordExploredContext(): void {
    this.loads++
    // Once true it stays true until the next rotation.
    this.usedCustomRanges ||= this.context().isOwn
    this.exploredKeys.add(keyOf(this.currentContext()))
  }

  /**
   * An edit counts as use of custom ranges even if no load of them was recorded.
   */
  count(change: keyof typeof NO_CHANGES): void {
    this.changes = { ...this.changes, [change]: this.changes[change] + 1 }
    this.usedCustomRanges = true
  }

  trackCommitAction(action: string, more: Properties = {}): void {
    // What is passed in more comes last and wins over properties of the same name. The counters
    // are left alone; count is a call of its own.
    this.session.trackCommitAction({ ...this.properties, action_name: action, ...more })
  }

  trackActionFailed(action: string, reason: string): void {
    this.session.trackActionFailed({ ...this.properties, action_name: action, failure_reason: reason })
  }

  trackToolSessionEnded(): void {
    this.session.trackSessionEnded({
      ...this.properties,
      range_load_count: this.loads,
      distinct_context_count: this.exploredKeys.size,
      ...this.changes,
      used_custom_ranges: this.usedCustomRanges,
    })
  }

  private get properties(): Properties {
    // Before a session has begun, events carry the context of the moment.
    return this.begunIn ?? this.currentContext()
  }

  /**
   * These values in this order also make the key, so a property added here makes its changes begin
   * new sessions.
   */
  private currentContext(): Properties {
    const context = this.context()
    return {
      editor_segment: context.segmentSelected,
      range_name: context.isOwn ? context.selectedYourRange || undefined : context.selectedBuiltInRange,
      format: toSnakeCase(context.format),
      range_type: toSnakeCase(context.rangeType),
      player_count: context.players,
      stack_size_bb: context.stack,
      opening_size: toSnakeCase(context.openingSize),
    }
  }
}

/**
 * An undefined value joins as an empty part: own ranges without a collection give
 * custom||cash|kvx|6|100|2_5bb.
 */
const keyOf = (context: Properties): string => Object.values(context).join('|')
