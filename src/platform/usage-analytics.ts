import { inject, Injectable } from '@angular/core'
import { EventReports, type Properties } from './event-reports'

/** Counts what is used: events of an account (none for a guest) on a screen. */
@Injectable({ providedIn: 'root' })
export class UsageAnalytics {
  private readonly reports = inject(EventReports)
  private userId: string | undefined
  private screen: string | undefined

  /** An event that only counts here. */
  logEvent(name: string, properties: Properties = {}): void {
    this.reports.add('usage', name, this.withContext(properties))
  }

  withContext(properties: Properties): Properties {
    return { user_id: this.userId, screen_name: this.screen, ...properties }
  }

  setCurrentScreen(screen: string): void {
    this.screen = screen
  }

  setUserId(id: string | undefined): void {
    this.userId = id
  }
}
