import { inject, Injectable } from '@angular/core'
import { GameService } from './game.service'
import { fourBetOf, openRaiseOf, SIZING_PROFILES, threeBetOf, type SizingProfile } from './preflop-sizes'
import { RANGE_FAMILIES, type RangeFamilyName } from './range-families'
import { isInPosition, TablePosition, type SeatName } from './seats'

const seatOf = (position: TablePosition) => TablePosition[position] as SeatName

/** Raise-to amounts in big blinds, not rounded unless said. Without a family, the current one counts. */
@Injectable({ providedIn: 'root' })
export class PreflopSizingService {
  private readonly gameService = inject(GameService)

  isPositionIP(seat: TablePosition, other: TablePosition): boolean {
    return isInPosition(seatOf(seat), seatOf(other))
  }

  /** Own collections, and built-in families under their older names, are sized as cash games. */
  getProfile(family: RangeFamilyName = this.gameService.range): SizingProfile {
    return SIZING_PROFILES[RANGE_FAMILIES.find(({ name }) => name === family)?.sizing ?? 'cash_default']
  }

  getOpenRaise(seat: TablePosition, family?: RangeFamilyName): number {
    return openRaiseOf(this.getProfile(family), seatOf(seat))
  }

  getThreeBet(threeBettor: TablePosition, opener: TablePosition, family?: RangeFamilyName): number {
    return threeBetOf(this.getProfile(family), seatOf(threeBettor), seatOf(opener))
  }

  /** In whole big blinds. */
  getFourBet(
    fourBettor: TablePosition,
    threeBettor: TablePosition,
    opener: TablePosition,
    family?: RangeFamilyName,
  ): number {
    return fourBetOf(this.getProfile(family), seatOf(fourBettor), seatOf(threeBettor), seatOf(opener))
  }

  getFiveBet(family?: RangeFamilyName): number {
    return this.getProfile(family).maxBetSize
  }

  getAnteSize(family?: RangeFamilyName): number {
    return this.getProfile(family).anteSize
  }
}
