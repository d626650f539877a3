import type { CardId } from '../core/cards'
import type { CardsService } from '../core/cards.service'
import { cardsInBestHand } from '../core/made-hands'
import { DEFAULT_FAMILY } from '../core/range-families'
import type { RangeService } from '../ranges/range.service'
import type { PlayerService } from '../strategy/player.service'

const RANGE = 'OpenBTN'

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

/** Deals boards, and hands that the button opens. */
export class QuizCards {
  constructor(
    private readonly cardsService: CardsService,
    private readonly playerService: PlayerService,
    private readonly rangeService: RangeService,
  ) {}

  /** A fresh deck and the five cards of its board. */
  dealBoard(): CardId[] {
    this.playerService.resetRanges()
    this.playerService.setHandsFromRangeCollection(RANGE, 'yourStartingHands')
    this.cardsService.cardsDealt = 0
    this.cardsService.shuffleDeck()
    return Array.from({ length: 5 }, () => this.cardsService.dealCard())
  }

  /** From the active range table. One of the player's own may be too narrow: then a built-in one serves. */
  dealHand(builtIn = false): [CardId, CardId] {
    const hand = builtIn ? null : this.cardsService.dealCardsFromRange(this.playerService.yourStartingHands)
    return hand ?? this.dealBuiltInHand()
  }

  private dealBuiltInHand(): [CardId, CardId] {
    this.playerService.setHandsInRange(this.rangeService.tableOfFamily(DEFAULT_FAMILY)![RANGE])
    return this.cardsService.dealCardsFromRange(this.playerService.opponentStartingHands)!
  }
}
