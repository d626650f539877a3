import { Component, ElementRef, inject, Input, type OnInit } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonCheckbox } from '@ionic/angular/ion-checkbox'
import { IonIcon } from '@ionic/angular/ion-icon'
import { ModalController } from '@ionic/angular/modal-controller'
import { addIcons } from 'ionicons'
import { closeCircleOutline } from 'ionicons/icons'
import type { RangeFamilyName } from '../core/range-families'
import type { HandWeights, RangeKey } from '../core/starting-hands'
import type { Setting } from '../platform/setting'
import { READING_CHARTS } from '../platform/website'
import { RangeChartComponent } from './range-chart.component'
import { rangeSize } from './range-size'
import { RangeService } from './range.service'
import { showRangeOnlyOnMistakes } from './show-range-setting'

const IN_THE_PAST: Readonly<Record<string, string>> = { Raise: 'Raised', Call: 'Called', Fold: 'Folded' }
const ALL_IN = 'Facing an all-in 5-bet'
const FACING_A_RERAISE = ['Facing a 3-bet', 'Facing a 4-bet', ALL_IN]

addIcons({ closeCircleOutline })

/** One decision of the active range table as a chart and, after a question, what the player answered. */
@Component({
  selector: 'app-prefloppractice',
  imports: [IonButton, IonCheckbox, IonIcon, RangeChartComponent],
  host: { tabindex: '-1', '(keydown)': 'handleKeyPress($event)' },
  templateUrl: './prefloppractice.page.html',
  styleUrl: './prefloppractice.page.css',
})
export class PrefloppracticePage implements OnInit {
  /** "Raise" or "Raised", and so on. Empty for a chart without an answer. */
  @Input() answer = ''
  @Input() correctAnswer = ''
  /** The hero's ranges; in villain mode the one range of the villain stands in the first. */
  @Input() raiseScenario: RangeKey = ''
  @Input() callScenario: RangeKey = ''
  @Input() yourCard1Image = ''
  @Input() yourCard2Image = ''
  @Input() handType = ''
  @Input() mixingMistake = ''
  @Input() rangeCategoryProp = ''
  @Input() positionsProp = ''
  /** The hero's earlier raise range. Without it every hand reaches the decision. */
  @Input() previousNodeRangeKey: RangeKey = ''
  @Input() rangeName: RangeFamilyName = ''
  @Input() hideShowOnlyOnMistakesToggle = false
  @Input() defaultShowOnlyOnMistakes = false
  @Input() showVillainRangeOnly = false
  @Input() villainActionWasCall = false

  answerWasCorrect = false
  showOnlyOnMistakes = false
  /** In percent of all combos. */
  raiseCount = 0
  callCount = 0
  villainRangeCount = 0
  protected readonly readingCharts = READING_CHARTS

  protected readonly rangeService = inject(RangeService)
  private readonly modalController = inject(ModalController)
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement

  ngOnInit(): void {
    this.showOnlyOnMistakes = this.setting.read()
    this.showRanges()
    this.countRange()
    this.answerWasCorrect = this.answer === this.correctAnswer
    this.answer = IN_THE_PAST[this.answer] ?? this.answer
  }

  ionViewDidEnter(): void {
    this.element.focus()
  }

  async closeModal(): Promise<void> {
    const modal = await this.modalController.getTop()
    await modal?.dismiss()
  }

  /**
   * Any key closes the view, but Tab leads to its controls, and keys pressed there are theirs. The key that gave the
   * answer may still be held.
   */
  handleKeyPress({ target, key, repeat }: KeyboardEvent): void {
    if (target === this.element && key !== 'Tab' && !repeat) void this.closeModal()
  }

  toggleShowOnlyOnMistakes(): void {
    this.showOnlyOnMistakes = !this.showOnlyOnMistakes
    this.setting.write(this.showOnlyOnMistakes)
  }

  countRange(): void {
    const { includedInRaiseRange, includedInCallRange, calculatedHeightRange1 } = this.rangeService
    this.raiseCount = rangeSize(includedInRaiseRange, calculatedHeightRange1)
    this.callCount = rangeSize(includedInCallRange, calculatedHeightRange1)
    this.villainRangeCount = this.villainActionWasCall ? this.callCount : this.raiseCount
  }

  /** After a raise of his own the hero's chart has hands that never get there, as grey as those that fold. */
  protected get showsFold(): boolean {
    return !FACING_A_RERAISE.includes(this.rangeCategoryProp)
  }

  private get setting(): Setting<boolean> {
    return showRangeOnlyOnMistakes(this.defaultShowOnlyOnMistakes)
  }

  private showRanges(): void {
    const ranges = this.rangeService
    ranges.includedInRaiseRange = ranges.emptyRange
    ranges.includedInCallRange = ranges.emptyRange
    if (this.showVillainRangeOnly) {
      if (this.villainActionWasCall) ranges.includedInCallRange = this.findRange(this.raiseScenario, 'villainCall')
      else ranges.includedInRaiseRange = this.findRange(this.raiseScenario, 'villainRaise')
    } else {
      if (this.rangeCategoryProp !== ALL_IN) ranges.includedInRaiseRange = this.findRange(this.raiseScenario, 'raise')
      ranges.includedInCallRange = this.findRange(this.callScenario, 'call')
    }
    ranges.calculatedHeightRange1 = ranges.selectedPreflopRange[this.previousNodeRangeKey] ?? ranges.heightRange1
    ranges.updateButtonStyles()
  }

  private findRange(key: RangeKey, label: string): HandWeights {
    const { selectedPreflopRange, emptyRange } = this.rangeService
    if (!key) {
      console.warn(`[PrefloppracticePage] ${label} scenario key is undefined`)
    } else if (!selectedPreflopRange[key]) {
      console.warn(`[PrefloppracticePage] ${label} range lookup failed for key: ${key}`)
      console.warn('[PrefloppracticePage] The table begins with', Object.keys(selectedPreflopRange).slice(0, 10))
    }
    return selectedPreflopRange[key] ?? emptyRange
  }
}
