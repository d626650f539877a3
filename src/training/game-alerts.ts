import type { AlertButton, AlertOptions } from '@ionic/core'
import type { AlertController } from '@ionic/angular/alert-controller'
import type { GameMode } from './trainer'

/** What a trainer adds to the question for play or practice. */
export type ModeQuestion = Pick<AlertOptions, 'inputs' | 'backdropDismiss'>

const MODES =
  '<b>Play</b> to get score to track progress and compare with others. <br><br><b>Practice</b> without time limit.'

/** The alerts of one screen, one at a time. A closed screen has none, not even one that was still on its way. */
export class GameAlerts {
  private latest?: object
  private shown?: HTMLIonAlertElement

  constructor(private readonly controller: Pick<AlertController, 'create'>) {}

  /** Answers with the role of the pressed button, or "backdrop". */
  async show(options: AlertOptions): Promise<string | undefined> {
    this.close()
    this.latest = options
    const alert = await this.controller.create(options)
    if (this.latest !== options) return undefined
    this.shown = alert
    const closed = alert.onWillDismiss()
    await alert.present()
    const { role } = await closed
    if (this.shown === alert) this.shown = undefined
    return role
  }

  /** Nothing when the question was closed without an answer. */
  async askMode(question: ModeQuestion = {}): Promise<GameMode | undefined> {
    const buttons: AlertButton[] = [
      { text: 'Practice', role: 'practice' },
      { text: 'Play', role: 'play' },
    ]
    const role = await this.show({ message: MODES, backdropDismiss: false, ...question, buttons })
    return role === 'practice' || role === 'play' ? role : undefined
  }

  /** Why an answer is wrong. "Tutorial" leaves the explanation for the article. */
  async explain(message: string, openTutorial: () => void): Promise<'closed' | 'aside'> {
    const role = await this.show({
      message,
      cssClass: 'alertStyle',
      buttons: [{ text: 'Tutorial', role: 'tutorial', handler: openTutorial }, { text: 'OK' }],
    })
    return role === 'tutorial' ? 'aside' : 'closed'
  }

  /** Takes the open alert away without an answer. */
  close(): void {
    this.latest = undefined
    const alert = this.shown
    this.shown = undefined
    void alert?.dismiss(undefined, 'left')
  }
}
