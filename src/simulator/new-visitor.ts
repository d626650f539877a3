import { signal } from '@angular/core'
import { deviceStorage } from '../platform/device-storage'
import { isNative } from '../platform/native'
import type { Timeline } from '../table/timeline'
import { simulatorSettings, type SimulatorTrainingMode } from '../training/simulator-options'

const FIRST_HAND_PLAYED = 'webFirstHandPlayed'
const TOAST_SHOWN = 'webBeginnerToastShown'
const HINT_DURATION = 7000

/** Helps who opens the web app for the first time: an easy first hand, and an offer to learn the basics. */
export class NewVisitor {
  /** "Choose your action", over the answers. */
  readonly showActionHint = signal(false)
  readonly showBeginnerToast = signal(false)
  readonly showFirstHandMistakeFeedback = signal(false)

  private readonly isNewWebUser = !isNative() && !deviceStorage.get(FIRST_HAND_PLAYED)
  private isFirstHand = false

  constructor(private readonly timeline: Timeline) {
    if (this.isNewWebUser) simulatorSettings.mode.write('practice')
  }

  /** Whether the next hand is the easy one. It is dealt once on a device, and only where whole hands are played. */
  takeFirstHand(trainingMode: SimulatorTrainingMode): boolean {
    this.isFirstHand = this.isNewWebUser && trainingMode === 'full-hand' && !deviceStorage.get(FIRST_HAND_PLAYED)
    if (!this.isFirstHand) return false
    deviceStorage.set(FIRST_HAND_PLAYED, 'true')
    this.showActionHint.set(true)
    this.timeline.play([{ at: HINT_DURATION }], () => this.showActionHint.set(false))
    return true
  }

  /** A mistake with the easy hand is told kindly, and without the chart. */
  get isTaughtGently(): boolean {
    return this.isFirstHand
  }

  offerBasics(): void {
    const isBeginner = deviceStorage.get('poker_experience') === 'beginner' && !deviceStorage.get(TOAST_SHOWN)
    if (!this.isFirstHand && !(this.isNewWebUser && isBeginner)) return
    deviceStorage.set(TOAST_SHOWN, 'true')
    this.showBeginnerToast.set(true)
    this.showFirstHandMistakeFeedback.set(this.isFirstHand)
    this.isFirstHand = false
  }

  dismissBeginnerToast(): void {
    this.showBeginnerToast.set(false)
    this.showFirstHandMistakeFeedback.set(false)
  }
}
