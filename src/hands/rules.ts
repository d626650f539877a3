import type { CardsService } from '../core/cards.service'
import type { GameService } from '../core/game.service'
import type { PreflopSizingService } from '../core/preflop-sizing.service'
import type { RangeService } from '../ranges/range.service'

/** The services that a hand is dealt and played by. */
export interface Rules {
  gameService: GameService
  cardsService: CardsService
  rangeService: RangeService
  preflopSizingService: PreflopSizingService
}
