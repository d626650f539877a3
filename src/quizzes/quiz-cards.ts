import type { CardId } from '../core/cards'
import { Deck } from '../core/deck'
import { cardsInBestHand } from '../core/made-hands'
import { DEFAULT_FAMILY, type RangeFamilyName } from '../core/range-families'
import { rangeEntries, type HandWeights } from '../core/starting-hands'
import { tableOfFamily } from '../ranges/range-tables'
import { trainedFamily } from '../ranges/trained-family'

/** Which cards make a hand, by their places on the board and in the hand. */
export interface MarkedCards {
  markedBoard: number[]
  markedCards: number[]
}

export function bestFive(board: readonly CardId[], hand: readonly CardId[]): MarkedCards {
  const used = cardsInBestHand([...board, ...hand])
  return {
    markedBoard: board.map((_, place) => place).filter(place => used[place]),
    markedCards: hand.map((_, place) => place).filter(place => used[board.length + place]),
  }
}

const openedBy = (family: RangeFamilyName): HandWeights => tableOfFamily(family)?.['OpenBTN'] ?? {}

/** Deals boards, and hands that the button opens. */
export class QuizCards {
  private deck = new Deck()

  /** The range is that of the family that the player trains by. */
  constructor(private readonly range = () => openedBy(trainedFamily.read())) {}

  /** A fresh deck and the five cards of its board. */
  dealBoard(): CardId[] {
    this.deck = new Deck()
    return this.deck.dealCards(5)
  }

  /** A range of the player's own may be too narrow. Then a built-in one serves. */
  dealHand(builtIn = false): [CardId, CardId] {
    const hand = builtIn ? null : this.deck.dealCardsFromRange(rangeEntries(this.range()))
    return hand ?? this.deck.dealCardsFromRange(rangeEntries(openedBy(DEFAULT_FAMILY)))!
  }
}
