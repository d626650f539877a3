/*
 * Draws panels of cards with their names, marks and a text below, just as the `shown` input
 * describes them. It decides nothing about the cards itself: cardPanels() or faceDown() can supply
 * that description. The number of panels and the size of the largest one go to the stylesheet as
 * custom properties, so the layout follows the content.
 */
import { afterNextRender, ChangeDetectionStrategy, Component, computed, input } from '@angular/core'
import { ALL_CARDS, cardName, cardPicture } from '../../core/cards'
import { fetchPictures } from '../../table/card-pictures'
import type { CardPanels } from './card-panels'

/** The cards that a lesson without a table speaks of. */
@Component({
  selector: 'app-card-panels',
  template: `
    @for (panel of shown().panels; track $index; let first = $first) {
      @if (shown().versus && !first) {
        <span class="versus">VS</span>
      }
      <figure [class]="panel.look">
        @if (panel.name) {
          <figcaption>
            @if (panel.rank) {
              <span class="rank">#{{ panel.rank }}</span>
            }
            {{ panel.name }}
          </figcaption>
        }
        <div class="cards">
          <!-- Another card has a picture of its own: until it is there, the old one must not stand for it. -->
          @for (card of panel.cards; track $index + card.card) {
            <img
              [class]="card.look"
              [src]="cardPicture(card.isFaceDown ? 'bc' : card.card)"
              [alt]="card.card"
              [attr.aria-label]="(!card.isFaceDown && cardName(card.card)) || 'Face-down card'"
            />
          }
        </div>
        @if (panel.look === 'winner') {
          <b class="badge">Winner!</b>
        }
      </figure>
    }
    @if (shown().title || shown().text) {
      <p>
        @if (shown().title) {
          <b>{{ shown().title }}</b>
        }
        {{ shown().text }}
      </p>
    }
  `,
  styleUrl: './card-panels.component.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    '[style.--rows]': 'shown().panels.length',
    '[style.--cards]': 'mostCards()',
    '[class.three]': 'shown().panels.length === 3',
    '[class.many]': 'shown().panels.length > 3',
  },
})
export class CardPanelsComponent {
  readonly shown = input.required<CardPanels>()
  /**
   * Panels with 2 and 5 cards give 5. An empty list of panels would give -Infinity, so there
   * should be at least one.
   */
  readonly mostCards = computed(() => Math.max(...this.shown().panels.map(({ cards }) => cards.length)))

  /**
   * A template reaches only members of its class, so the imported functions are made available
   * here.
   */
  readonly cardName = cardName
  readonly cardPicture = cardPicture

  constructor() {
    // Runs once, in the browser only, after the next render, so asking for the whole deck doesn't
    // hold up the first drawing.
    afterNextRender(() => fetchPictures(ALL_CARDS))
  }
}
