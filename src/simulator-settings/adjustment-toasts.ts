import type { ToastController } from '@ionic/angular/toast-controller'

/** A setting that had to change for the sake of another. */
export interface Adjustment {
  header: string
  message: string
}

/** Corrections are told one after the other, in the order in which they were made. */
export class AdjustmentToasts {
  private readonly waiting: Adjustment[] = []
  private isShowing = false
  private toast?: HTMLIonToastElement

  constructor(private readonly toasts: ToastController) {}

  queue(adjustment: Adjustment): void {
    this.waiting.push(adjustment)
    if (!this.isShowing) void this.showAll()
  }

  /** The screen is left. On the next one they would only cover what is at its top. */
  end(): void {
    this.waiting.length = 0
    void this.toast?.dismiss()
  }

  private async showAll(): Promise<void> {
    this.isShowing = true
    for (let next = this.waiting.shift(); next; next = this.waiting.shift()) {
      this.toast = await this.toasts.create({
        ...next,
        duration: 4500,
        position: 'top',
        icon: 'information-circle-outline',
        buttons: ['Got it'],
      })
      await this.toast.present()
      await this.toast.onDidDismiss()
    }
    this.isShowing = false
  }
}
