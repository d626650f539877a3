import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { CardDirective } from '../core/card.directive'
import { describeSpot } from '../core/spots'
import { factsOf } from './decision-texts'
import { decisionOf, type GradedAnswer } from './graded-answer'
import { BOARD_CARDS } from './hand'
import { answersTo, mistakeContext } from './review'
import { villainPreflopRange, villainRanges } from './villain-range'
import { VillainRangeComponent } from './villain-range.component'

/** One mistake with the hand as it was, the right answer and its reason, and what the villain could hold. */
@Component({
  selector: 'app-mistake-details',
  imports: [CardDirective, IonButton, IonIcon, VillainRangeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './mistake-details.component.html',
  styleUrl: './mistake-details.component.css',
})
export class MistakeDetailsComponent {
  readonly mistake = input.required<GradedAnswer>()
  readonly explanationWanted = output()
  readonly villainChartWanted = output()

  protected readonly decision = computed(() => decisionOf(this.mistake()))
  protected readonly answers = computed(() => answersTo(this.mistake()))
  protected readonly cards = computed(() => this.mistake().hand.heroHand)
  protected readonly board = computed(() => {
    const { boardCards } = this.mistake().hand
    return boardCards.slice(0, BOARD_CARDS[this.decision().street])
  })
  protected readonly context = computed(() => mistakeContext(this.mistake().hand))
  protected readonly hasVillainRange = computed(() => villainPreflopRange(this.mistake().hand) !== undefined)
  /** Worked out when the player asks for it. */
  protected readonly villainRanges = computed(() => villainRanges(this.mistake().hand))
  protected readonly showsVillain = signal(false)

  protected readonly describeSpot = describeSpot
  protected readonly factsOf = factsOf
}
