import { signal } from '@angular/core'

type Look = 'correctButton' | 'errorButton'

/** The colour of the button that was pressed last. The question stays as long as its tick, and both go together. */
export class AnswerFlash<Answer> {
  private readonly shown = signal<{ answer: Answer; look: Look } | undefined>(undefined)
  private timer?: ReturnType<typeof setTimeout>
  private goOn?: () => void
  /** Nobody had to tap for what waited. */
  wentOnByItself = false

  show(answer: Answer, look: Look, duration: number): void {
    this.cancel()
    this.shown.set({ answer, look })
    this.timer = setTimeout(() => this.end(true), duration)
  }

  /** What comes next waits until the colour has been seen. */
  before(goOn: () => void): void {
    if (this.shown()) this.goOn = goOn
    else goOn()
  }

  /** The player has seen it and goes on. */
  skip(): void {
    if (this.goOn) this.end()
  }

  private end(byItself = false): void {
    const { goOn } = this
    this.cancel()
    this.wentOnByItself = byItself && goOn !== undefined
    goOn?.()
  }

  cancel(): void {
    clearTimeout(this.timer)
    this.goOn = undefined
    this.wentOnByItself = false
    this.shown.set(undefined)
  }

  classOf(answer: Answer): string {
    const shown = this.shown()
    return shown?.answer === answer ? shown.look : 'answerButton'
  }
}
