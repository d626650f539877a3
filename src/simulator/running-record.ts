import type { Player } from '../services/player-session'
import type { Entry } from '../services/road/entry'
import type { Road } from '../services/road/road'
import type { SimulatorSessionStats } from '../services/simulator-session'

/** How far a session has come. */
export interface Progress {
  readonly at: number
  readonly hands: number
  readonly answers: number
}

/**
 * The session's record lies on the device from the first answer on, and grows with each: a page can die at any time. Where
 * another page has taken it for dead and sent its record, it goes on with a new one, from the answers after it.
 */
export class RunningRecord {
  private entry?: Entry<'session'>
  /** What is in earlier records, and what is in this one too. */
  private before: Progress = { at: Date.now(), hands: 0, answers: 0 }
  private kept = this.before

  constructor(
    private readonly road: Pick<Road, 'isOpen' | 'gather' | 'close'>,
    private readonly since: (before: Progress) => SimulatorSessionStats,
  ) {}

  keep(player: Player | null, now: Progress): void {
    if (this.entry && !this.road.isOpen(this.entry)) this.beginAnew()
    if (!player || now.answers === this.before.answers) return
    this.entry = this.road.gather('session', player, this.since(this.before), this.entry)
    this.kept = now
  }

  /** Whoever comes back to his session goes on with a new record. */
  close(): void {
    if (this.entry) void this.road.close(this.entry)
    this.beginAnew()
  }

  private beginAnew(): void {
    this.entry = undefined
    this.before = this.kept
  }
}
