import type { AlertOptions, OverlayEventDetail } from '@ionic/core'
import type { AlertController } from '@ionic/angular/alert-controller'

/** The alerts of one screen, one at a time. A closed screen has none, not even one that was still on its way. */
export class Alerts {
  private latest?: object
  private shown?: HTMLIonAlertElement

  constructor(private readonly controller: Pick<AlertController, 'create'>) {}

  /** Answers with the role of the pressed button, or "backdrop", and with what was entered. */
  async open(options: AlertOptions): Promise<OverlayEventDetail> {
    this.close()
    this.latest = options
    const alert = await this.controller.create(options)
    if (this.latest !== options) return {}
    this.shown = alert
    const closed = alert.onWillDismiss()
    await alert.present()
    const answer = await closed
    if (this.shown === alert) this.shown = undefined
    return answer
  }

  async show(options: AlertOptions): Promise<string | undefined> {
    return (await this.open(options)).role
  }

  /** Takes the open alert away without an answer. */
  close(): void {
    this.latest = undefined
    const alert = this.shown
    this.shown = undefined
    void alert?.dismiss(undefined, 'left')
  }
}
