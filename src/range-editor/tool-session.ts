import type { Properties } from '../platform/event-reports'
import type { ToolAnalyticsService } from '../services/tool-analytics.service'
import type { ViewedContext } from './viewed-context'

/** What happens to ranges of the player's own. The built-in ones can't be changed. */
const NO_CHANGES: Properties = {
  hand_edit_count: 0,
  save_attempt_count: 0,
  save_failure_count: 0,
  create_count: 0,
  delete_count: 0,
  used_custom_ranges: false,
}

/** Reports the use of the viewer: one session for each family and table size. Scenario and seats don't count as new. */
export class ToolSession {
  private id = ''
  private startedAt = 0
  private ended = false
  private loads = 0
  private readonly exploredKeys = new Set<string>()
  /** The context in which the session began; all its events carry it. */
  private begunIn?: { key: string; properties: Properties }

  constructor(
    private readonly context: ViewedContext,
    private readonly toolAnalytics: ToolAnalyticsService,
  ) {
    this.resetToolSessionTracking()
  }

  /** Once, when the page shows its first range. */
  trackOpened(): void {
    this.begunIn = this.currentContext()
    this.toolAnalytics.trackOpened({ ...this.properties(), launch_source: 'route' })
  }

  /** Before the load of another context. */
  rotateToolSessionForCurrentView(): void {
    const current = this.currentContext()
    if (this.begunIn && this.begunIn.key !== current.key) {
      this.trackToolSessionEnded()
      this.resetToolSessionTracking()
    }
    this.begunIn = current
  }

  /** After every load. */
  recordExploredContext(): void {
    this.loads++
    this.exploredKeys.add(this.currentContext().key)
  }

  trackToolSessionEnded(): void {
    if (this.ended) return
    this.ended = true
    this.toolAnalytics.trackSessionEnded({
      ...this.properties(),
      session_duration_seconds: Math.max(0, Math.round((Date.now() - this.startedAt) / 1000)),
      range_load_count: this.loads,
      distinct_context_count: this.exploredKeys.size,
      ...NO_CHANGES,
    })
  }

  private resetToolSessionTracking(): void {
    this.id = this.toolAnalytics.createSessionId('range_viewer')
    this.startedAt = Date.now()
    this.ended = false
    this.loads = 0
    this.exploredKeys.clear()
  }

  private properties(): Properties {
    return {
      tool_name: 'range_viewer',
      tool_category: 'research',
      tool_session_id: this.id,
      ...(this.begunIn ?? this.currentContext()).properties,
    }
  }

  private currentContext(): { key: string; properties: Properties } {
    const { toSnakeCase } = this.toolAnalytics
    const properties = {
      editor_segment: 'tavrun',
      range_name: this.context.selectedBuiltInRange,
      format: toSnakeCase(this.context.format),
      range_type: toSnakeCase(this.context.rangeType),
      player_count: this.context.players,
      stack_size_bb: this.context.stack,
      opening_size: toSnakeCase(this.context.openingSize),
    }
    return { key: Object.values(properties).join('|'), properties }
  }
}
