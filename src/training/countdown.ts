import { signal } from '@angular/core'

const TICK = 100

interface CountdownOptions {
  /** The first tick comes with the start, or a tick later. */
  firstTick: 'at once' | 'later'
  /** Ticks left at which time is running out. */
  warnAt: number
  /** Asked at every tick. */
  stands(): boolean
  warn(): void
  expire(): void
}

/** The clock of one question. It counts ticks of 100 ms. */
export class Countdown {
  readonly gameTime = signal(0)
  readonly remainingTime = signal(0)
  readonly progressColor = signal<'primary' | 'danger'>('primary')
  private timer?: ReturnType<typeof setInterval>

  constructor(private readonly options: CountdownOptions) {}

  /** The time for each question from now on, the present one included. */
  setTime(ticks: number): void {
    this.gameTime.set(ticks)
    this.refill()
  }

  /** A bar that had turned red may stay so until the clock starts again. */
  refill(staysRed = false): void {
    this.remainingTime.set(this.gameTime())
    if (!staysRed) this.progressColor.set('primary')
  }

  start(): void {
    this.stop()
    if (this.remainingTime() === this.gameTime()) this.progressColor.set('primary')
    this.timer = setInterval(() => this.tick(), TICK)
    if (this.options.firstTick === 'at once') this.tick()
  }

  stop(): void {
    clearInterval(this.timer)
  }

  private tick(): void {
    if (this.options.stands()) return
    this.remainingTime.update(ticks => ticks - 1)
    if (this.remainingTime() <= this.options.warnAt && this.progressColor() === 'primary') {
      this.progressColor.set('danger')
      this.options.warn()
    }
    if (this.remainingTime() > 0) return
    this.stop()
    this.options.expire()
  }
}
