import { inject } from '@angular/core'
import type { Properties } from '../platform/event-reports'
import { AnalyticsService } from './analytics.service'
import { buildProperties, createEventId, toSnakeCase } from './event-properties'

/** What the services of named events share. */
export abstract class EventService {
  readonly toSnakeCase = toSnakeCase
  readonly buildProperties = buildProperties
  protected readonly createId = createEventId
  private readonly analytics = inject(AnalyticsService)

  protected log(name: string, properties: Properties): void {
    this.analytics.logEvent(name, buildProperties(properties))
  }

  protected logError(name: string, properties: Properties): void {
    this.analytics.trackError(name, buildProperties(properties))
  }
}
