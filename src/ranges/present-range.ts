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

/** Opens the range feedback view over the screen. The modal tells when it is closed (`onDidDismiss`). */
export async function presentRange(modals: ModalController, feedback: RangeFeedback): Promise<HTMLIonModalElement> {
  const modal = await modals.create({
    component: PrefloppracticePage,
    componentProps: feedback,
    cssClass: 'range-modal',
    animated: false,
  })
  await modal.present()
  return modal
}
