import { Component, Input } from '@angular/core'
import { ReadMoreComponent } from './read-more.component'

/** How the bets in the pot are counted, and which sizes the gameplan bets. */
@Component({
  selector: 'app-bet-explanation',
  imports: [ReadMoreComponent],
  templateUrl: './bet-explanation.component.html',
})
export class BetExplanationComponent {
  /** How the text calls the gameplan. */
  @Input() plan = 'Gameplan'
}
