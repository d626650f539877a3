import type { LoadingController } from '@ionic/angular/loading-controller'
import type { ToastController } from '@ionic/angular/toast-controller'
import type { AlertOptions, ToastOptions } from '@ionic/core'
import type { RangeFamilyName } from '../core/range-families'
import { escapeText } from '../platform/markup'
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
  private notice?: HTMLIonToastElement
  private question?: HTMLIonToastElement

  constructor(
    private readonly alert: PageAlert,
    private readonly loading: LoadingController,
    private readonly toasts: ToastController,
  ) {}

  leave(): void {
    void this.notice?.dismiss()
    this.closeQuestion()
  }

  closeQuestion(): void {
    void this.question?.dismiss()
  }

  inform(message: string): void {
    void this.alert.show({ message, buttons: ['Ok'] })
  }

  /** A newer message takes the place of the last. */
  async presentFeedback(...lines: string[]): Promise<void> {
    await this.notify({
      message: lines.map(escapeText).join('<br>'),
      duration: FEEDBACK_TIME,
      color: 'warning',
      buttons: [{ text: 'Close', role: 'cancel' }],
    })
  }

  /** Once in a visit to the app. */
  async presentSavedRange(): Promise<void> {
    if (sessionStorage.getItem('saveMessageShown') === 'yes') return
    sessionStorage.setItem('saveMessageShown', 'yes')
    await this.notify({ message: 'Changes are saved automatically', duration: 2000, color: 'success' })
  }

  /** Covers the screen until the work is done. */
  async presentLongLoading<T>(work: Promise<T>): Promise<T> {
    const overlay = await this.loading.create({ cssClass: 'custom-loading-overlay', duration: LONGEST_COPY })
    await overlay.present()
    return work.finally(() => overlay.dismiss())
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

  async presentRangePrompt(target: ImportTarget): Promise<string | undefined> {
    const answer = await this.ask<Texts>('Import', {
      header: `Import ${target} Range`,
      message: IMPORT_FORMATS,
      inputs: [{ type: 'textarea', name: 'range', placeholder: 'Paste your range here...' }],
    })
    return answer?.values['range']
  }

  /** The screen stays open to look at what is asked about. */
  async askToSave(): Promise<boolean> {
    this.closeQuestion()
    const question = await this.toasts.create({
      message: 'Range simplified. Save changes?',
      position: 'bottom',
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Save', role: 'confirm' },
      ],
    })
    this.question = question
    await question.present()
    return (await question.onDidDismiss()).role === 'confirm'
  }

  private async notify(options: ToastOptions): Promise<void> {
    void this.notice?.dismiss()
    this.notice = await this.toasts.create({ position: 'top', ...options })
    await this.notice.present()
  }

  /** What the player has given, or nothing when he cancels. */
  private async ask<T>(confirm: string, options: AlertOptions): Promise<{ values: T } | undefined> {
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
