import type { ToastController } from '@ionic/angular/toast-controller'

/** Corrections are told one after the other, in the order in which they were made. */
export class AdjustmentToasts {
  private last = Promise.resolve()

  constructor(private readonly toasts: ToastController) {}

  queue(header: string, message: string): void {
    this.last = this.last.then(() => this.show(header, message))
  }

  private async show(header: string, message: string): Promise<void> {
    const toast = await this.toasts.create({
      header,
      message,
      duration: 4500,
      position: 'top',
      icon: 'information-circle-outline',
      buttons: [{ text: 'Got it', role: 'cancel' }],
    })
    await toast.present()
    await toast.onDidDismiss()
  }
}
