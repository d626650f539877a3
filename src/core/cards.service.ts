import { Injectable } from '@angular/core'
import { ALL_CARDS, convertAcesTo1, getFirstCard, getSecondCard, type CardId, type ComboId } from './cards'
import { pickOne, shuffled } from './chance'
import { cardsInBestHand, compareHands, evaluateHand, type HandValue } from './made-hands'
import { noHandsInRange, type RangeEntry, type StartingHandKey } from './starting-hands'

/** A range can be blocked almost wholly by the cards on the table; then nothing is dealt. */
const DEALING_TRIES = 200

/**
 * The one deck of the app, and the marks that the last evaluated hand left. A deal sets `cardsDealt` to 0, shuffles,
 * and then takes cards; the dealt ones are always the first `cardsDealt` of the deck.
 */
@Injectable({ providedIn: 'root' })
export class CardsService {
  readonly unshuffledDeck = ALL_CARDS
  deck: CardId[] = []
  cardsDealt = 0
  /** The hand that was last dealt from a range. */
  handType: StartingHandKey | '' = ''

  /** Which cards make the hand that `evaluateHandRiver` looked at last. */
  card1Used = false
  card2Used = false
  card3Used = false
  card4Used = false
  card5Used = false
  yourCard1Used = false
  yourCard2Used = false
  /** Whether the two hands compared last split the pot. */
  equalHands = false

  shuffleDeck(): void {
    this.deck = shuffled(this.unshuffledDeck)
  }

  /** "error" when all 52 are dealt. */
  dealCard(): CardId {
    return this.deck[this.cardsDealt++] ?? 'error'
  }

  /** Takes a known card out of the deck, so that it isn't dealt again. */
  markCardDealt(card: CardId): void {
    const place = this.deck.indexOf(card, this.cardsDealt)
    if (place < 0) return
    this.deck[place] = this.deck[this.cardsDealt]
    this.deck[this.cardsDealt++] = card
  }

  cardsNotDealt(combo: ComboId): boolean {
    const dealt = this.deck.slice(0, this.cardsDealt)
    return !cardsOf(combo).some(card => dealt.includes(card))
  }

  /**
   * Two cards of a hand from the range, every hand as likely as another whatever it weighs. Null when the range is
   * empty, or when the cards on the table leave nothing of it to deal.
   */
  dealCardsFromRange(range: readonly RangeEntry[]): [CardId, CardId] | null {
    const hands = range.slice(0, noHandsInRange(range))
    for (let tries = 0; hands.length > 0 && tries < DEALING_TRIES; tries++) {
      const hand = pickOne(hands)!
      this.handType = hand.handType
      const combo = pickOne(hand.cards)
      if (!combo || !this.cardsNotDealt(combo)) continue
      const cards = cardsOf(combo)
      cards.forEach(card => this.markCardDealt(card))
      return cards
    }
    return null
  }

  readonly evaluateHandFlop = evaluateHand
  readonly evaluateHandTurn = evaluateHand

  /** The five board cards, then the two hole cards. */
  evaluateHandRiver(...cards: CardId[]): HandValue {
    ;[
      this.card1Used,
      this.card2Used,
      this.card3Used,
      this.card4Used,
      this.card5Used,
      this.yourCard1Used,
      this.yourCard2Used,
    ] = cardsInBestHand(cards)
    return evaluateHand(...cards)
  }

  /** Whether a hand is at least as good as another. */
  higherHandValue(hand: HandValue, other: HandValue): boolean {
    const difference = compareHands(hand, other)
    this.equalHands = difference === 0
    return difference >= 0
  }
}

const cardsOf = (combo: ComboId): [CardId, CardId] => [
  convertAcesTo1(getFirstCard(combo)),
  convertAcesTo1(getSecondCard(combo)),
]
