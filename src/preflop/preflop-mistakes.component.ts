import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { cardPicture } from '../core/cards'
import { describeSpot } from '../core/spots'
import { StaysInSightDirective } from '../platform/stays-in-sight.directive'
import { SpotChartComponent } from '../ranges/spot-chart.component'
import type { PreflopVerdict } from './preflop.trainer'

/** The wrong answers of a game. One of them at a time opens to its chart. */
@Component({
  selector: 'app-preflop-mistakes',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, SpotChartComponent, StaysInSightDirective],
  template: `
    @for (mistake of mistakes(); track $index) {
      <section class="panel">
        <h3>{{ describe(mistake) }}</h3>
        <p>
          <span class="hand" role="img" [attr.aria-label]="mistake.handType">
            @for (card of mistake.heroHand; track card) {
              <img [src]="cardPicture(card)" alt="" />
            }
          </span>
          <span>
            You answered {{ mistake.answer }}<br />
            <strong>Correct answer is {{ mistake.correctAnswer }}</strong>
          </span>
        </p>
        @if (mistake.mixingMistake) {
          <p class="mixing">{{ mistake.mixingMistake }}</p>
        }
        <ion-button
          expand="block"
          appStaysInSight
          [attr.aria-expanded]="opened() === mistake"
          (click)="loadRecommendedRange(mistake)"
        >
          View range
        </ion-button>
        @if (opened() === mistake) {
          <app-spot-chart
            [rangeTable]="mistake.question.rangeTable"
            [spot]="mistake.question.decision.scenarioText"
            [marked]="mistake.handType"
          />
        }
      </section>
    }
  `,
  styleUrl: './preflop-mistakes.component.css',
})
export class PreflopMistakesComponent {
  readonly mistakes = input.required<readonly PreflopVerdict[]>()
  protected readonly opened = signal<PreflopVerdict | undefined>(undefined)
  protected readonly cardPicture = cardPicture

  protected describe({ question }: PreflopVerdict): string {
    return describeSpot(question.decision.scenarioText)!
  }

  loadRecommendedRange(mistake: PreflopVerdict): void {
    this.opened.update(opened => (opened === mistake ? undefined : mistake))
  }
}
