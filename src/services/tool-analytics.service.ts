import { Injectable } from '@angular/core'
import type { Properties } from '../platform/event-reports'
import { EventService } from './event.service'

/** The sessions of the odds calculator and the range viewer. */
@Injectable({ providedIn: 'root' })
export class ToolAnalyticsService extends EventService {
  readonly createSessionId = this.createId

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
    this.log('tool_session_ended', properties)
  }
}
