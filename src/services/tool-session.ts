import type { Properties } from '../platform/event-reports'
import type { AnalyticsService } from './analytics.service'
import { createEventId } from './event-properties'

/** Reports the use of a tool, one session after the other. Each event brings what the tool shows, and a session ends once. */
export class ToolSession {
  private id = ''
  private startedAt = 0
  private ended = false

  constructor(
    private readonly tool: 'range_viewer' | 'odds_calculator',
    private readonly analytics: Pick<AnalyticsService, 'logEvent'>,
  ) {
    this.restart()
  }

  restart(): void {
    this.id = createEventId(this.tool)
    this.startedAt = Date.now()
    this.ended = false
  }

  trackOpened(properties: Properties): void {
    this.log('tool_opened', properties)
  }

  trackCommitAction(properties: Properties): void {
    this.log('tool_commit_action', properties)
  }

  trackActionFailed(properties: Properties): void {
    this.log('tool_action_failed', properties)
  }

  trackSessionEnded(properties: Properties): void {
    if (this.ended) return
    this.ended = true
    const seconds = Math.max(0, Math.round((Date.now() - this.startedAt) / 1000))
    this.log('tool_session_ended', { ...properties, session_duration_seconds: seconds })
  }

  private log(name: string, properties: Properties): void {
    const tool = { tool_name: this.tool, tool_category: 'research', tool_session_id: this.id }
    this.analytics.logEvent(name, { ...tool, ...properties })
  }
}
