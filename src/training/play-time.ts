/** How long a game has been played, in seconds. It runs from each start to its stop. */
export class PlayTime {
  seconds = 0
  private since?: number

  start(): void {
    this.since = Date.now()
  }

  stop(): void {
    if (this.since !== undefined) this.seconds += Math.round((Date.now() - this.since) / 1000)
    this.since = undefined
  }
}
