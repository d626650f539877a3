/** Work of which one run follows the other, however often it is asked for. */
export class OneAtATime {
  private running?: Promise<void>
  private isAskedAgain = false

  constructor(private readonly work: () => Promise<void>) {}

  /** Whoever asks during a run may know something that it doesn't, so another one follows. Settles after the last. */
  run(): Promise<void> {
    this.isAskedAgain = true
    this.running ??= this.runAll()
    return this.running
  }

  private async runAll(): Promise<void> {
    try {
      while (this.isAskedAgain) {
        this.isAskedAgain = false
        await this.work()
      }
    } finally {
      this.running = undefined
    }
  }
}
