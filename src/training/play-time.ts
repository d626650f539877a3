import { watchedTime } from '../platform/watched-time'

/** How long a game has been played. It runs from each start to its stop, and stands while another app is looked at. */
export class PlayTime {
  private milliseconds = 0
  private since?: number

  get seconds(): number {
    return Math.round(this.milliseconds / 1000)
  }

  start(): void {
    this.since ??= watchedTime()
  }

  stop(): void {
    if (this.since !== undefined) this.milliseconds += watchedTime() - this.since
    this.since = undefined
  }
}
