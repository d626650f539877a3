import type { LoadingController } from '@ionic/angular/loading-controller'
import type { ToastController } from '@ionic/angular/toast-controller'
import type { AlertOptions, LoadingOptions, ToastOptions } from '@ionic/core'
import type { RangeFamilyName } from '../core/range-families'
import { tabStorage } from '../platform/device-storage'
import { escapeText } from '../platform/markup'
import { Overlay, SPINNER } from '../platform/overlay'
import type { PageAlert } from '../platform/page-alert'

export type ImportTarget = 'Raise' | 'Call'

const IMPORT_FORMATS = [
  ['Format 1: Hand combos', 'AA, AKs, AKo:0.5, QJs:0.25'],
  ['Format 2: Specific cards', '6d6c:0.3, 7d7h:0.7, AsKh'],
]
  .map(([label, example]) => `<p>${label}<br><code>${example}</code></p>`)
  .join('')

/** In ms. */
const FEEDBACK_TIME = 12_000
const LONGEST_COPY = 20_000

type Texts = Readonly<Record<string, string>>

/** What the range viewer says and asks. Nothing of it outlives a visit. */
export class Overlays {
  private readonly notice: Overlay<ToastOptions>
  private readonly question: Overlay<ToastOptions>
  private readonly spinner: Overlay<LoadingOptions>

  constructor(
    private readonly alert: PageAlert,
    loading: LoadingController,
    toasts: ToastController,
  ) {
    this.notice = new Overlay(toasts)
    this.question = new Overlay(toasts)
    this.spinner = new Overlay(loading)
  }

  enter(): void {
    this.notice.enter()
  }

  leave(): void {
    this.notice.leave()
    this.closeQuestion()
    this.spinner.close()
  }

  closeQuestion(): void {
    this.question.close()
  }

  inform(message: string): void {
    void this.alert.show({ message, buttons: ['Ok'] })
  }

  presentFeedback(...lines: string[]): void {
    this.notify({
      message: lines.map(escapeText).join('<br>'),
      duration: FEEDBACK_TIME,
      color: 'warning',
      buttons: [{ text: 'Close', role: 'cancel' }],
    })
  }

  /** Once in a visit to the app. */
  presentSavedRange(): void {
    if (tabStorage.get('saveMessageShown') === 'yes') return
    tabStorage.set('saveMessageShown', 'yes')
    this.notify({ message: 'Changes are saved automatically', duration: 2000, color: 'success' })
  }

  /** Covers the screen until the work is done. */
  presentLongLoading<T>(work: Promise<T>): Promise<T> {
    void this.spinner.open({ ...SPINNER, duration: LONGEST_COPY })
    return work.finally(() => this.spinner.close())
  }

  /** The family to start from. */
  async presentCopyRange(families: readonly RangeFamilyName[]): Promise<RangeFamilyName | undefined> {
    const answer = await this.ask<RangeFamilyName>('Next', {
      header: 'Create new collection',
      message: 'Which collection do you want to copy to use as starting point?',
      inputs: families.map((name, place) => ({ type: 'radio', label: name, value: name, checked: place === 0 })),
    })
    return answer?.values
  }

  async presentNamePrompt(): Promise<string | undefined> {
    const answer = await this.ask<Texts>('Ok', {
      header: 'Name your collection',
      inputs: [{ type: 'text', name: 'name', placeholder: 'Enter collection name' }],
    })
    return answer?.values['name']
  }

  async presentEditCollection(name: string): Promise<boolean> {
    const answer = await this.ask('Delete permanently', {
      header: `Delete ${name}?`,
      message: 'This action can not be undone, are you sure?',
    })
    return answer !== undefined
  }

  /** Asked again, it holds the text that was refused, and says why. */
  async presentRangePrompt(target: ImportTarget, text = '', ...refusal: string[]): Promise<string | undefined> {
    const answer = await this.ask<Texts>('Import', {
      header: `Import ${target} Range`,
      message: refusal.map(line => `<p role="alert">${escapeText(line)}</p>`).join('') + IMPORT_FORMATS,
      inputs: [{ type: 'textarea', name: 'range', value: text, placeholder: 'Paste your range here...' }],
    })
    return answer?.values['range']
  }

  /** The screen stays open to look at what is asked about. */
  async askToSave(): Promise<boolean> {
    const role = await this.question.show({
      message: 'Range simplified. Save changes?',
      position: 'bottom',
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Save', role: 'confirm' },
      ],
    })
    return role === 'confirm'
  }

  private notify(options: ToastOptions): void {
    void this.notice.open({ position: 'top', ...options })
  }

  /** What the player has given, or nothing when he cancels. No earlier notice covers the question. */
  private async ask<T>(confirm: string, options: AlertOptions): Promise<{ values: T } | undefined> {
    this.notice.close()
    const { role, data } = await this.alert.show<{ values: T }>({
      ...options,
      backdropDismiss: false,
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: confirm, role: 'confirm' },
      ],
    })
    return role === 'confirm' ? data : undefined
  }
}
