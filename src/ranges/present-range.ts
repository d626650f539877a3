import type { ModalController } from '@ionic/angular/modal-controller'
import { PrefloppracticePage } from './prefloppractice.page'

/** The inputs of the range feedback view. */
export type RangeFeedback = Partial<
  Pick<
    PrefloppracticePage,
    | 'answer'
    | 'correctAnswer'
    | 'raiseScenario'
    | 'callScenario'
    | 'yourCard1Image'
    | 'yourCard2Image'
    | 'handType'
    | 'mixingMistake'
    | 'rangeCategoryProp'
    | 'positionsProp'
    | 'previousNodeRangeKey'
    | 'rangeName'
    | 'hideShowOnlyOnMistakesToggle'
    | 'defaultShowOnlyOnMistakes'
    | 'showVillainRangeOnly'
    | 'villainActionWasCall'
  >
>

/** Opens the range feedback view over a screen, and takes it along when the screen is left. */
export class RangeView {
  private latest?: Promise<HTMLIonModalElement>

  constructor(private readonly modals: ModalController) {}

  /** Settles when the view is closed. */
  async show(feedback: RangeFeedback): Promise<void> {
    this.latest = this.present(feedback)
    await (await this.latest).onDidDismiss()
    this.latest = undefined
  }

  close(): void {
    void this.latest?.then(view => view.dismiss())
  }

  private async present(feedback: RangeFeedback): Promise<HTMLIonModalElement> {
    const view = await this.modals.create({
      component: PrefloppracticePage,
      componentProps: feedback,
      cssClass: 'range-modal',
      animated: false,
    })
    await view.present()
    return view
  }
}
