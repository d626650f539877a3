import { Injectable } from '@angular/core'
import type { Properties } from '../platform/event-reports'
import { EventService } from './event.service'

/** The sessions of the simulator and the quiz trainers. */
@Injectable({ providedIn: 'root' })
export class TrainerAnalyticsService extends EventService {
  readonly createSessionId = this.createId

  trackLaunchRequested(properties: Properties): void {
    this.log('trainer_launch_requested', properties)
  }

  trackSessionStarted(properties: Properties): void {
    this.log('trainer_session_started', properties)
  }

  trackLevelStarted(properties: Properties): void {
    this.log('trainer_level_started', properties)
  }

  trackSessionEnded(properties: Properties): void {
    this.log('trainer_session_ended', properties)
  }

  trackSessionInitFailed(properties: Properties): void {
    this.logError('trainer_session_init_failed', properties)
  }

  trackDataLoadFailed(properties: Properties): void {
    this.logError('trainer_data_load_failed', properties)
  }
}
