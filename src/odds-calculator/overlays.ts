import type { LoadingController } from '@ionic/angular/loading-controller'
import type { ToastController } from '@ionic/angular/toast-controller'
import type { PageAlert } from '../platform/page-alert'
import { openArticle } from '../platform/website'

const OUTS_INFO = [
  'Outs are cards that improve the hand that is behind. The rule of 4 and 2 say multiply outs with 4 on the flop and 2 on the turn for an estimated chance.<br>This rule overestimates when there are many outs on the flop.',
  'For more accurate estimate on the flop with over 9 outs, subtract (outs - 9) from result.',
  'Example: 15 outs on the flop =&gt; 60% - 6% = 54%.',
]

const ODDS_INFO = [
  'You need pot odds that are better than your hands win percentage to call.<br>It is calculated as:',
  '<b>Pot odds =<br>Risk / (Risk + Reward)</b>',
  'EV = Win% x $Win - Lose% x $Lose',
  'EV is Expected Value, how much we expect to win (or lose) in the long run.',
]

/** The style of both. */
const INFO = 'alertStyleOddsCalculator'

const inParagraphs = (texts: readonly string[]): string => texts.map(text => `<p>${text}</p>`).join('')

/** What the calculator lays over its screen. Nothing of it outlives a visit. */
export class Overlays {
  isLeft = false
  private feedback?: HTMLIonToastElement
  private spinner?: HTMLIonLoadingElement

  constructor(
    private readonly alert: PageAlert,
    private readonly loading: LoadingController,
    private readonly toasts: ToastController,
  ) {}

  enter(): void {
    this.isLeft = false
  }

  leave(): void {
    this.isLeft = true
    void this.feedback?.dismiss()
    void this.spinner?.dismiss()
  }

  /** A newer message takes the place of the last. */
  async presentFeedback(message: string): Promise<void> {
    if (this.isLeft) return
    void this.feedback?.dismiss()
    this.feedback = await this.toasts.create({ message, duration: 3000, position: 'top', color: 'warning' })
    await this.feedback.present()
  }

  /** A spinner for its full time (in ms), however soon the figures are there. They show while it fades. */
  async presentCalculating(duration: number): Promise<void> {
    const time = new Promise(resolve => setTimeout(resolve, duration))
    const spinner = await this.loading.create({ cssClass: 'custom-loading-overlay' })
    this.spinner = spinner
    await spinner.present()
    await time
    void spinner.dismiss()
  }

  presentInfo(): void {
    void this.alert.show({ cssClass: INFO, message: inParagraphs(OUTS_INFO), buttons: ['Ok'] })
  }

  presentOddsInfo(): void {
    void this.alert.show({
      cssClass: INFO,
      header: 'Odds calculation',
      message: inParagraphs(ODDS_INFO),
      buttons: [
        { text: 'More info', cssClass: 'secondary', handler: () => openArticle('/using-the-odds-calculator/') },
        'Ok',
      ],
    })
  }
}
