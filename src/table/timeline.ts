interface Script {
  timers: ReturnType<typeof setTimeout>[]
  /** Shows the next frame. */
  advance(): void
  /** Shows the last one. */
  finish(): void
}

/**
 * Plays scripts of frames at given times, and can be ended as a whole. It belongs to one hand, question, scene or
 * screen and dies with it: once cancelled, it never shows anything again, whoever still asks.
 */
export class Timeline {
  private readonly scripts = new Set<Script>()
  private readonly children = new Set<Timeline>()
  private over = false

  constructor(private readonly parent?: Timeline) {
    if (parent?.over) this.over = true
    else parent?.children.add(this)
  }

  /** `at` counts in milliseconds from now. What is due at once is shown before this returns. */
  play<F extends { at: number }>(frames: readonly F[], show: (frame: F) => void): void {
    if (this.over) return
    const left = [...frames].sort((a, b) => a.at - b.at)
    const last = left.at(-1)
    if (!last) return
    const script: Script = {
      timers: [],
      advance: () => {
        const frame = left.shift()!
        if (left.length === 0) this.scripts.delete(script)
        show(frame)
      },
      finish: () => show(last),
    }
    this.scripts.add(script)
    for (const { at } of [...left]) {
      if (!this.scripts.has(script)) return
      if (at <= 0) script.advance()
      else script.timers.push(setTimeout(() => script.advance(), at))
    }
  }

  /** Jumps to where every running script was going. */
  finish(): void {
    const running = [...this.scripts]
    this.stop()
    for (const script of running) script.finish()
  }

  cancel(): void {
    this.over = true
    this.stop()
    for (const child of this.children) child.cancel()
    this.parent?.children.delete(this)
  }

  private stop(): void {
    for (const script of this.scripts) script.timers.forEach(clearTimeout)
    this.scripts.clear()
  }
}
