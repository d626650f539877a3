import type { ToastController } from '@ionic/angular/toast-controller'
import type { ToastOptions } from '@ionic/core'
import { Overlay } from '../platform/overlay'

/** A setting that had to change for the sake of another. */
export interface Adjustment {
  header: string
  message: string
}

/** Corrections are told one after the other, in the order in which they were made. */
export class AdjustmentToasts {
  private readonly waiting: Adjustment[] = []
  private isShowing = false
  private readonly toast: Overlay<ToastOptions>

  constructor(toasts: ToastController) {
    this.toast = new Overlay(toasts)
  }

  queue(adjustment: Adjustment): void {
    this.waiting.push(adjustment)
    if (!this.isShowing) void this.showAll()
  }

  /** The screen is left. On the next one they would only cover what is at its top. */
  end(): void {
    this.waiting.length = 0
    this.toast.close()
  }

  private async showAll(): Promise<void> {
    this.isShowing = true
    for (let next = this.waiting.shift(); next; next = this.waiting.shift()) {
      await this.toast.open({
        ...next,
        duration: 4500,
        position: 'top',
        icon: 'information-circle-outline',
        buttons: ['Got it'],
      })
    }
    this.isShowing = false
  }
}
