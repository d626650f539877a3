import { onConnected } from './network'
import { OneAtATime } from './one-at-a-time'

/** In ms. Between two tries the pause doubles. */
const FIRST_PAUSE = 5000
const LONGEST_PAUSE = 300_000

/**
 * Something to do on the server, tried again until it is done: when the network is back, and after a growing pause. One
 * try follows the other, however often it is asked for.
 */
export class Errand {
  private readonly tries = new OneAtATime(() => this.try())
  private pause = this.firstPause
  private nextTry?: ReturnType<typeof setTimeout>

  /** `work` answers false when it is worth another try. */
  constructor(
    private readonly work: () => Promise<boolean | undefined>,
    private readonly firstPause = FIRST_PAUSE,
  ) {
    onConnected(() => void this.run())
  }

  /** Settles when it is done, or can't be done now. */
  run(): Promise<void> {
    return this.tries.run()
  }

  /** After the first pause, together with what comes until then. */
  runSoon(): void {
    this.nextTry ??= setTimeout(() => void this.run(), this.firstPause)
  }

  private async try(): Promise<void> {
    clearTimeout(this.nextTry)
    this.nextTry = undefined
    if ((await this.work().catch(() => false)) === false) this.tryLater()
    else this.pause = this.firstPause
  }

  /** With some chance in it: a server that was away has thousands waiting. */
  private tryLater(): void {
    clearTimeout(this.nextTry)
    this.nextTry = setTimeout(() => void this.run(), this.pause * (0.5 + Math.random()))
    this.pause = Math.min(2 * this.pause, LONGEST_PAUSE)
  }
}
