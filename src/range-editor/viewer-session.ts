import type { Properties } from '../platform/event-reports'
import type { AnalyticsService } from '../services/analytics.service'
import { toSnakeCase } from '../services/event-properties'
import { ToolSession } from '../services/tool-session'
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

/** One session for each family and table size that is looked at. Scenario and seats don't count as new. */
export class ViewerSession {
  private readonly session: ToolSession
  private loads = 0
  private readonly exploredKeys = new Set<string>()
  /** The context in which the session began; all its events carry it. */
  private begunIn?: Properties

  constructor(
    private readonly context: ViewedContext,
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
    if (this.begunIn && keyOf(this.begunIn) !== keyOf(current)) {
      this.trackToolSessionEnded()
      this.session.restart()
      this.loads = 0
      this.exploredKeys.clear()
    }
    this.begunIn = current
  }

  /** After every load. */
  recordExploredContext(): void {
    this.loads++
    this.exploredKeys.add(keyOf(this.currentContext()))
  }

  trackToolSessionEnded(): void {
    this.session.trackSessionEnded({
      ...(this.begunIn ?? this.currentContext()),
      range_load_count: this.loads,
      distinct_context_count: this.exploredKeys.size,
      ...NO_CHANGES,
    })
  }

  private currentContext(): Properties {
    return {
      editor_segment: 'tavrun',
      range_name: this.context.selectedBuiltInRange,
      format: toSnakeCase(this.context.format()),
      range_type: toSnakeCase(this.context.rangeType()),
      player_count: this.context.players(),
      stack_size_bb: this.context.stack(),
      opening_size: toSnakeCase(this.context.openingSize()),
    }
  }
}

const keyOf = (context: Properties): string => Object.values(context).join('|')
