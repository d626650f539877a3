import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonCheckbox } from '@ionic/angular/ion-checkbox'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { closeCircleOutline } from 'ionicons/icons'
import { cardPicture } from '../core/cards'
import { getRangeCategory, heightRange, parseSpot, positionPair } from '../core/spots'
import { isModifier } from '../platform/keys'
import { READING_CHARTS } from '../platform/website'
import { DecisionChart } from './decision-chart'
import { IN_THE_PAST } from './preflop-decision'
import { RangeChartComponent } from './range-chart.component'
import { chartOfFeedback, type RangeFeedback } from './range-feedback'
import { showRangeOnlyOnMistakes } from './show-range-setting'

addIcons({ closeCircleOutline })

/** One decision before the flop as a chart and, after a question, what the player answered. */
@Component({
  selector: 'app-prefloppractice',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, IonCheckbox, IonIcon, RangeChartComponent],
  host: {
    tabindex: '-1',
    autofocus: '',
    '[attr.role]': "feedback() ? null : 'main'",
    '(keydown)': 'handleKeyPress($event)',
  },
  templateUrl: './prefloppractice.page.html',
  styleUrl: './prefloppractice.page.css',
})
export class PrefloppracticePage {
  /** Opened by its address, the view has no decision to show. */
  readonly feedback = input<RangeFeedback>()
  readonly closed = output()

  private readonly spot = computed(() => this.feedback()?.scenarioText)
  protected readonly chart = computed(() => {
    const feedback = this.feedback()
    return feedback ? chartOfFeedback(feedback) : new DecisionChart()
  })
  protected readonly title = computed(() => {
    const spot = this.spot()
    return spot ? `${getRangeCategory(spot)}, ${positionPair(parseSpot(spot)!)}` : 'Any, Any vs Any'
  })
  /** After a raise of his own the hero's chart has hands that never get there, as grey as those that fold. */
  protected readonly showsFold = computed(() => {
    const spot = this.spot()
    return !spot || heightRange(spot) === undefined
  })
  /** Undefined where the player has no choice. */
  readonly showOnlyOnMistakes = linkedSignal(() => this.setting()?.read())
  private readonly setting = computed(() => {
    const { defaultShowOnlyOnMistakes } = this.feedback() ?? { defaultShowOnlyOnMistakes: false }
    return defaultShowOnlyOnMistakes === undefined ? undefined : showRangeOnlyOnMistakes(defaultShowOnlyOnMistakes)
  })

  protected readonly cardPicture = cardPicture
  protected readonly inThePast = IN_THE_PAST
  protected readonly readingCharts = READING_CHARTS

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement

  /**
   * Any key closes the view, but Tab leads to its controls, and keys pressed there are theirs. The key that gave the
   * answer may still be held. Enter would also press what then has the focus again below the view.
   */
  handleKeyPress(event: KeyboardEvent): void {
    const { target, key, repeat } = event
    if (target !== this.element || key === 'Tab' || isModifier(key) || repeat) return
    if (key === 'Enter' || key === ' ') event.preventDefault()
    this.closed.emit()
  }

  toggleShowOnlyOnMistakes(): void {
    const only = !this.showOnlyOnMistakes()
    this.showOnlyOnMistakes.set(only)
    this.setting()?.write(only)
  }
}
