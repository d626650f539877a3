import type { ModalController } from '@ionic/angular/modal-controller'
import { PrefloppracticePage } from './prefloppractice.page'
import type { RangeFeedback } from './range-feedback'

/** The view of a range over one screen. */
export class RangeView {
  private opened?: Promise<HTMLIonModalElement>

  constructor(private readonly modals: ModalController) {}

  /** Settles when the view is closed. */
  async show(feedback: RangeFeedback): Promise<void> {
    this.opened = this.open(feedback)
    await (await this.opened).onDidDismiss()
    this.opened = undefined
  }

  close(): void {
    void this.opened?.then(view => view.dismiss())
  }

  private async open(feedback: RangeFeedback): Promise<HTMLIonModalElement> {
    const modal = await this.modals.create({
      component: PrefloppracticePage,
      componentProps: { feedback },
      cssClass: 'range-modal',
      animated: false,
    })
    await modal.present()
    return modal
  }
}
