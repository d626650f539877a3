import { Injectable } from '@angular/core'
import { environment } from './environment'

export type Properties = Record<string, unknown>

/** Who counts an event: the usage of each screen, one player's way through the app, or both of them. */
export type Counted = 'usage' | 'product' | 'usage product'

const ADDRESS = `${environment.server}/api/events`
const PAUSE = 3000
const PAUSE_AFTER_FAILURE = 60_000
const MOST_AT_ONCE = 50
const MOST_WAITING = 1000
/** Of a page that is being left browsers send on 64 kB. */
const LONGEST_WHILE_LEAVING = 50_000

/** Brings reports to our server, several at a time. Nobody waits for them, and a lost one harms nobody. */
@Injectable({ providedIn: 'root' })
export class EventReports {
  private waiting: string[] = []
  private timer: ReturnType<typeof setTimeout> | undefined

  add(service: Counted, name: string, properties: Properties): void {
    try {
      this.waiting.push(JSON.stringify({ service, name, properties, time: Date.now() }))
    } catch (error) {
      console.warn('[AnalyticsService] Failed to log event', name, error)
    }
    this.waiting = this.waiting.slice(-MOST_WAITING)
    this.sendIn(PAUSE)
  }

  /** Drops what waits and mentions any of this. */
  forget(...mentions: string[]): void {
    this.waiting = this.waiting.filter(report => !mentions.some(mention => report.includes(mention)))
  }

  /** Sends what waits, also from a page that is being left. */
  send(): void {
    clearTimeout(this.timer)
    this.timer = undefined
    const reports = this.waiting.splice(0, MOST_AT_ONCE)
    if (reports.length) void this.post(reports)
  }

  private async post(reports: string[]): Promise<void> {
    const body = `{"events":[${reports.join()}]}`
    try {
      const answer = await fetch(ADDRESS, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body,
        keepalive: body.length < LONGEST_WHILE_LEAVING,
      })
      if (answer.status >= 500) throw new Error(answer.statusText)
      if (this.waiting.length) this.sendIn(PAUSE)
    } catch {
      this.waiting.unshift(...reports)
      this.sendIn(PAUSE_AFTER_FAILURE)
    }
  }

  private sendIn(pause: number): void {
    this.timer ??= setTimeout(() => this.send(), pause)
  }
}
