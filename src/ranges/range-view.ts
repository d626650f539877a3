import { ApplicationRef, createComponent, DestroyRef, inject, type ComponentRef } from '@angular/core'
import { Platform } from '@ionic/angular/platform'
import { ignoreSecondTap } from '../platform/taps'
import { PrefloppracticePage } from './prefloppractice.page'
import type { RangeFeedback } from './range-feedback'

/** Where overlays stand among those that hear a phone's back button. */
const OVERLAY = 100

/** When (in ms) the view is made: the screen has come in, and the first cards are being dealt. */
const MAKING = 500

/**
 * The view of a range over one screen, for a field of its page: it injects. It is made once and ahead, since the many
 * cells of a new chart keep a slow phone busy for longer than new colours do.
 */
export class RangeView {
  private readonly application = inject(ApplicationRef)
  private readonly platform = inject(Platform)
  private readonly screen = inject(DestroyRef)
  private readonly dialog = document.createElement('dialog')
  private page?: ComponentRef<PrefloppracticePage>
  private waiting: (() => void)[] = []

  constructor() {
    this.dialog.className = 'range-modal'
    this.dialog.setAttribute('aria-label', 'Range')
    this.dialog.addEventListener('click', ({ target }) => target === this.dialog && this.close())
    this.dialog.addEventListener('close', () => this.settle())
    const making = setTimeout(() => (this.page ??= this.make()), MAKING)
    this.screen.onDestroy(() => {
      clearTimeout(making)
      this.close()
      this.page?.destroy()
      this.dialog.remove()
    })
  }

  /** Settles when the view is closed. Over the next screen it never opens. */
  async show(feedback: RangeFeedback): Promise<void> {
    if (this.screen.destroyed) return
    ignoreSecondTap()
    const page = (this.page ??= this.make())
    page.setInput('feedback', feedback)
    page.changeDetectorRef.detectChanges()
    const closed = new Promise<void>(done => this.waiting.push(done))
    const backButton = this.platform.backButton.subscribeWithPriority(OVERLAY, () => this.close())
    if (!this.dialog.open) this.dialog.showModal()
    page.location.nativeElement.scrollTop = 0
    await closed
    backButton.unsubscribe()
  }

  /** Where a window opens at the same moment, the browser never tells that the dialog has closed. */
  close(): void {
    ignoreSecondTap()
    this.dialog.close()
    setTimeout(() => this.settle())
  }

  private settle(): void {
    if (this.dialog.open) return
    for (const done of this.waiting) done()
    this.waiting = []
  }

  private make(): ComponentRef<PrefloppracticePage> {
    const page = createComponent(PrefloppracticePage, { environmentInjector: this.application.injector })
    page.instance.closed.subscribe(() => this.close())
    this.application.attachView(page.hostView)
    this.dialog.append(page.location.nativeElement)
    document.body.append(this.dialog)
    return page
  }
}
