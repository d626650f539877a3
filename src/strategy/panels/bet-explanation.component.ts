import { ChangeDetectionStrategy, Component, input } from '@angular/core'
import { ReadMoreComponent } from './read-more.component'

/** How the bets in the pot are counted, and which sizes the gameplan bets. */
@Component({
  selector: 'app-bet-explanation',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [ReadMoreComponent],
  templateUrl: './bet-explanation.component.html',
})
export class BetExplanationComponent {
  /** How the text calls the gameplan. */
  readonly plan = input('Gameplan')
}
