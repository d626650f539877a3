import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import type { TimedGame } from './timed-game'

/** Between two levels. */
@Component({
  selector: 'app-level-card',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton],
  template: `
    <img [src]="'assets/images/levels/' + game().standing().userLevel + '.png'" alt="" />
    @if (heading()) {
      <h1>{{ heading() }}</h1>
    }
    <p>Congratulations, you made it to the {{ game().currentLevel() }} level!</p>
    <ion-button class="main" expand="block" (click)="game().playNextLevel()">Start next level</ion-button>
  `,
  styles: `
    :host {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: var(--space-5);
      min-height: 100%;
      max-width: 360px;
      margin: 0 auto;
      padding: var(--gutter);
      text-align: center;
    }
    img {
      width: 96px;
      height: 96px;
    }
    h1,
    p {
      margin: 0;
      font-size: var(--text-xl);
      font-weight: var(--strong);
      line-height: var(--leading);
    }
    h1 {
      font-size: var(--text-2xl);
    }
    ion-button {
      justify-self: stretch;
    }
  `,
})
export class LevelCardComponent {
  readonly game = input.required<TimedGame<unknown>>()
  readonly heading = input('')
}
