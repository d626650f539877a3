import { ChangeDetectionStrategy, Component, input, linkedSignal } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { cardPicture } from '../core/cards'
import { describeSpot } from '../core/spots'
import { SpotChartComponent } from '../ranges/spot-chart.component'
import type { PreflopMistake } from './preflop.trainer'

/** The wrong answers of a game. One of them at a time opens to its chart. */
@Component({
  selector: 'app-preflop-mistakes',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, SpotChartComponent],
  template: `
    @for (mistake of mistakes(); track $index) {
      <section class="panel">
        <h3>{{ describe(mistake) }}</h3>
        <p>
          <span class="hand" role="img" [attr.aria-label]="mistake.decision.handType">
            @for (card of mistake.hand; track card) {
              <img [src]="cardPicture(card)" alt="" />
            }
          </span>
          <span>
            You answered {{ mistake.answer }}<br />
            <strong>Correct answer is {{ mistake.decision.correctAnswer }}</strong>
          </span>
        </p>
        @if (mistake.mixingMistake) {
          <p class="mixing">{{ mistake.mixingMistake }}</p>
        }
        <ion-button expand="block" [attr.aria-expanded]="opened() === mistake" (click)="loadRecommendedRange(mistake)">
          View range
        </ion-button>
        @if (opened() === mistake) {
          <app-spot-chart
            [rangeTable]="mistake.rangeTable"
            [spot]="mistake.decision.scenarioText"
            [marked]="mistake.decision.handType"
          />
        }
      </section>
    }
  `,
  styleUrl: './preflop-mistakes.component.css',
})
export class PreflopMistakesComponent {
  readonly mistakes = input.required<readonly PreflopMistake[]>()
  /** Closed again when the list changes. */
  protected readonly opened = linkedSignal<readonly PreflopMistake[], PreflopMistake | undefined>({
    source: this.mistakes,
    computation: () => undefined,
  })
  protected readonly cardPicture = cardPicture

  protected describe({ decision }: PreflopMistake): string {
    return describeSpot(decision.scenarioText)!
  }

  loadRecommendedRange(mistake: PreflopMistake): void {
    this.opened.update(opened => (opened === mistake ? undefined : mistake))
  }
}
