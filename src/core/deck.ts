import { ALL_CARDS, convertAcesTo1, getFirstCard, getSecondCard, type CardId, type ComboId } from './cards'
import { pickOne, shuffled } from './chance'
import type { RangeEntry } from './starting-hands'

/** A range can be blocked almost wholly by the cards on the table; then nothing is dealt. */
const DEALING_TRIES = 200

/** A shuffled deck for one deal. The dealt cards are always its first. */
export class Deck {
  private readonly cards = shuffled(ALL_CARDS)
  private cardsDealt = 0

  get cardsLeft(): readonly CardId[] {
    return this.cards.slice(this.cardsDealt)
  }

  dealCards(count: number): CardId[] {
    this.cardsDealt += count
    return this.cards.slice(this.cardsDealt - count, this.cardsDealt)
  }

  /** Takes a known card out of the deck, so that it isn't dealt again. */
  markCardDealt(card: CardId): void {
    const place = this.cards.indexOf(card, this.cardsDealt)
    if (place < 0) return
    this.cards[place] = this.cards[this.cardsDealt]
    this.cards[this.cardsDealt++] = card
  }

  cardsNotDealt(combo: ComboId): boolean {
    const dealt = this.cards.slice(0, this.cardsDealt)
    return !cardsOf(combo).some(card => dealt.includes(card))
  }

  /**
   * Two cards of a hand from the range, every hand as likely as another whatever it weighs. Null when the range is
   * empty, or when the cards on the table leave nothing of it to deal.
   */
  dealCardsFromRange(range: readonly RangeEntry[]): [CardId, CardId] | null {
    for (let tries = 0; range.length > 0 && tries < DEALING_TRIES; tries++) {
      const combo = pickOne(pickOne(range)!.cards)
      if (!combo || !this.cardsNotDealt(combo)) continue
      const cards = cardsOf(combo)
      cards.forEach(card => this.markCardDealt(card))
      return cards
    }
    return null
  }
}

const cardsOf = (combo: ComboId): [CardId, CardId] => [
  convertAcesTo1(getFirstCard(combo)),
  convertAcesTo1(getSecondCard(combo)),
]
