import { computed, DestroyRef, effect, inject, signal, untracked, type Signal } from '@angular/core'
import { findFamily, type RangeFamilyName } from '../core/range-families'
import { heightRange } from '../core/spots'
import type { HandWeights, StartingHandKey } from '../core/starting-hands'
import { environment } from '../platform/environment'
import { Latest } from '../platform/latest'
import { isConnected } from '../platform/network'
import { messageOf } from '../platform/text-of'
import { rangesOfSpot } from '../ranges/decision-chart'
import type { OwnCollection } from '../services/own-collection'
import { NAME_TAKEN, type OwnRanges } from '../services/own-ranges'
import type { PaintedHands } from '../services/painted-hands'
import type { PlayerSession } from '../services/player-session'
import { canRaise, EditedCollection } from './edited-collection'
import { parseRange } from './import-text'
import type { ImportTarget, Overlays } from './overlays'
import { paint, type EditAction } from './paint'
import { simplify } from './simplify'
import type { ViewedContext } from './viewed-context'
import type { ViewerSession } from './viewer-session'

const NOT_LOGGED_IN = 'You need to be logged in to save your own ranges.'
const NOT_SAVED = 'Check your internet connection, range not saved.'
const SAVED_LATER = 'You are offline. The range is saved as soon as you are back online.'
const NOT_LOADED = 'Check your internet connection, range not loaded.'
const NEVER_GETS_HERE = [
  'This hand is not part of the range that gets here.',
  'That means that it was not raised in the previous decision point.',
  'For example, a hand that did not 3-bet can not face a 4-bet.',
]
const NOT_IMPORTED = 'Error importing. Supported formats: "AA, AKs, AKo:0.5" or "8d8c: 0.47, 7h7c: 1"'

/** What the range viewer does with the player's own collections. For a field of the page: it follows signals. */
export class YourRanges {
  readonly chosenAction = signal<EditAction | undefined>(undefined)
  /** Against an all-in a hand can only call or fold. */
  readonly canRaise = computed(() => canRaise(this.context().spot))
  readonly editAction = computed(() => {
    const action = this.chosenAction()
    return action === 'raise' && !this.canRaise() ? 'call' : action
  })
  /** In percent of the times that a hand gets to the decision. */
  readonly frequencies = { raise: signal(100), call: signal(100) }
  readonly names = this.ownRanges.names
  /** The chosen collection, as soon as it is there. */
  readonly edited = computed(() => {
    const opened = this.opened()
    return opened?.name === this.context().selectedYourRange ? opened : undefined
  })
  private readonly opened = signal<EditedCollection | undefined>(undefined)
  private readonly newest = new Latest()

  constructor(
    private readonly context: Signal<ViewedContext>,
    private readonly show: (change: (context: ViewedContext) => ViewedContext) => void,
    private readonly ownRanges: OwnRanges,
    private readonly playerSession: PlayerSession,
    private readonly overlays: Overlays,
    private readonly session: ViewerSession,
  ) {
    const unfollow = this.ownRanges.onRefused(({ message }) => {
      this.session.count('save_failure_count')
      this.overlays.presentFeedback(message)
    })
    inject(DestroyRef).onDestroy(unfollow)
    effect(() => {
      const names = this.names()
      const { isOwn, selectedYourRange: chosen } = this.context()
      untracked(() => {
        if (!names) this.opened.set(undefined)
        else if (isOwn) this.follow(names, chosen)
      })
    })
    effect(() => {
      this.context()
      untracked(() => void this.renewRange())
    })
  }

  get isAdminUser(): boolean {
    return environment.adminAccounts.includes(this.playerSession.player?.email ?? '')
  }

  async createRange(): Promise<void> {
    if (!this.playerSession.player) {
      this.session.trackActionFailed('create_range_collection', 'not_authenticated')
      return this.overlays.presentFeedback(NOT_LOGGED_IN)
    }
    const source = await this.overlays.presentCopyRange(this.ownRanges.families())
    const name = source && (await this.overlays.presentNamePrompt())
    if (name === undefined) return
    const refusal = this.refusalOf(name)
    if (refusal) return this.overlays.presentFeedback(refusal)
    await this.copyRange(source!, name)
  }

  /** A collection named like a built-in family could not be told from it. */
  private refusalOf(name: string): string | undefined {
    if (!name) return 'You need to name your collection, try again.'
    if (name.includes('/')) return 'A name can not have a slash, try again.'
    return findFamily(name) || this.names()?.includes(name) ? NAME_TAKEN : undefined
  }

  private async copyRange(source: RangeFamilyName, name: string): Promise<void> {
    const copy = await this.attempt(this.overlays.presentLongLoading(this.ownRanges.create(name, source)))
    if (!copy) return
    this.open(copy)
    this.session.count('create_count')
    this.session.trackCommitAction('create_range_collection', { creation_source: 'copy_range' })
    this.show(context => context.rangeChange(name))
    this.overlays.presentFeedback(`Collection "${name}" created successfully!`)
  }

  async deleteCollection(): Promise<void> {
    const name = this.context().selectedYourRange
    if (!(await this.overlays.presentEditCollection(name))) return
    if (!(await this.attempt(this.ownRanges.delete(name)))) return
    this.session.count('delete_count')
    this.session.trackCommitAction('delete_range_collection')
    this.overlays.presentFeedback(`${name} has been deleted`)
  }

  /** The decision is that of the tap, whatever is shown when the network has answered. */
  async toggleButton(hand: StartingHandKey): Promise<void> {
    const { isOwn, spot } = this.context()
    const [edited, action] = [this.edited(), this.editAction()]
    if (!(await isConnected())) return this.overlays.presentFeedback(NOT_SAVED)
    if (!isOwn) return this.overlays.presentFeedback('You can only modify your own ranges.')
    if (!action) return this.overlays.presentFeedback('Choose Raise, Call or Fold first.')
    if (!edited) return this.loadRange(this.context().selectedYourRange)
    const chart = edited.chartOf(spot)
    if (!chart.height[hand]) return this.overlays.presentFeedback(...NEVER_GETS_HERE)
    if (action === 'fold' && !chart.raise[hand] && !chart.call[hand]) {
      return this.overlays.presentFeedback('This hand is already folding.')
    }
    edited.change(spot, paint(chart, hand, action, action === 'fold' ? 0 : this.frequencies[action]()))
    this.overlays.closeQuestion()
    this.session.count('hand_edit_count')
    this.session.recordExploredContext()
  }

  clearRange(): void {
    this.edited()?.change(this.context().spot, { raise: {}, call: {} })
    this.overlays.closeQuestion()
  }

  async importRange(target: ImportTarget): Promise<void> {
    const range = await this.askForRange(target)
    const edited = this.edited()
    if (!range || !edited) return
    const { spot } = this.context()
    const { raise, call } = edited.chartOf(spot)
    edited.change(spot, target === 'Raise' ? { raise: range, call } : { raise, call: range })
    this.overlays.closeQuestion()
  }

  /** Until the text can be read, or the player gives up. */
  private async askForRange(target: ImportTarget): Promise<HandWeights | undefined> {
    let text = await this.overlays.presentRangePrompt(target)
    while (text !== undefined) {
      try {
        return parseRange(text)
      } catch (error) {
        text = await this.overlays.presentRangePrompt(target, text, messageOf(error), NOT_IMPORTED)
      }
    }
    return undefined
  }

  /** Shows the simpler decision, and keeps it if the player likes it. Going on to another decision is a no. */
  async simplifyRange(): Promise<void> {
    const edited = this.edited()
    if (!edited || edited.isProposing) return
    const { spot } = this.context()
    const before = heightRange(spot)
    const reaching = before ? (edited.ranges[before] ?? {}) : undefined
    edited.propose(spot, simplify(edited.chartOf(spot), reaching))
    if (await this.overlays.askToSave()) edited.accept()
    else edited.reject()
  }

  /** What another device has painted in the decision on show. */
  async renewRange(): Promise<void> {
    const { isOwn, spot } = this.context()
    const edited = this.edited()
    if (!isOwn || !edited || !(await isConnected())) return
    try {
      const keys = rangesOfSpot(spot).filter(key => key !== undefined)
      await edited.renew(collection => this.ownRanges.renewed(collection, keys))
    } catch (error) {
      console.warn('[RangeViewer] A range could not be read again:', error)
    }
  }

  exportRangeToConsole(): void {
    const edited = this.edited()
    if (!edited || !this.isAdminUser) return
    console.log('=== EXPORTED RANGE JSON ===')
    console.log(JSON.stringify(edited.ranges))
    console.log('=== END OF EXPORTED RANGE ===')
    this.overlays.presentFeedback('Range exported to console. Check developer tools.')
  }

  /** Some collection is chosen wherever there are any, and its ranges are read once. */
  private follow(names: readonly string[], chosen: string): void {
    const name = names.includes(chosen) ? chosen : (names[0] ?? '')
    if (name !== chosen) this.show(context => context.rangeChange(name))
    else if (name && !this.edited()) void this.loadRange(name)
  }

  /** Where it can't be read, the one before it stays. */
  private async loadRange(name: string): Promise<void> {
    const before = this.opened()
    try {
      const collection = await this.newest.ask(async () => {
        if (!(await isConnected())) throw new Error(NOT_LOADED)
        return this.ownRanges.read(name)
      })
      if (collection) this.open(collection)
    } catch (error) {
      this.overlays.presentFeedback(messageOf(error))
      if (before && this.names()?.includes(before.name)) this.show(context => context.rangeChange(before.name))
    }
  }

  private open(collection: OwnCollection): void {
    this.opened.set(new EditedCollection(collection, painted => void this.saveRange(painted)))
  }

  private async saveRange(painted: PaintedHands): Promise<void> {
    this.session.count('save_attempt_count')
    if (await this.ownRanges.paint(painted)) this.overlays.presentSavedRange()
    else if (!(await isConnected())) this.overlays.presentFeedback(SAVED_LATER)
  }

  private async attempt<T>(work: Promise<T>): Promise<T | undefined> {
    try {
      return await work
    } catch (error) {
      this.overlays.presentFeedback(messageOf(error))
      return undefined
    }
  }
}
