import { inject, Injectable } from '@angular/core'
import { GameService } from './game.service'
import { SIZING_PROFILES, type SizingProfile } from './preflop-sizes'
import { RANGE_FAMILIES, type RangeFamilyName } from './range-families'
import { isInPosition, TablePosition, type SeatName } from './seats'

/** Raise-to amounts in big blinds, not rounded unless said. Without a family, the current one counts. */
@Injectable({ providedIn: 'root' })
export class PreflopSizingService {
  private readonly gameService = inject(GameService)

  isPositionIP(seat: TablePosition, other: TablePosition): boolean {
    return isInPosition(TablePosition[seat] as SeatName, TablePosition[other] as SeatName)
  }

  /** Own collections, and built-in families under their older names, are sized as cash games. */
  getProfile(family: RangeFamilyName = this.gameService.range): SizingProfile {
    return SIZING_PROFILES[RANGE_FAMILIES.find(({ name }) => name === family)?.sizing ?? 'cash_default']
  }

  getOpenRaise(seat: TablePosition, family?: RangeFamilyName): number {
    const { openRaiseIP, openRaiseOOP } = this.getProfile(family)
    return seat === TablePosition.SB ? openRaiseOOP : openRaiseIP
  }

  getThreeBet(threeBettor: TablePosition, opener: TablePosition, family?: RangeFamilyName): number {
    const profile = this.getProfile(family)
    const [multiplier, most = Infinity] = this.isPositionIP(threeBettor, opener)
      ? [profile.threeBetIPMultiplier, profile.threeBetIPMax]
      : [profile.threeBetOOPMultiplier, profile.threeBetOOPMax]
    const size = Math.max(this.getOpenRaise(opener, family) * multiplier, profile.threeBetMin ?? 0)
    return Math.min(size, most, profile.maxBetSize)
  }

  /** In whole big blinds. */
  getFourBet(
    fourBettor: TablePosition,
    threeBettor: TablePosition,
    opener: TablePosition,
    family?: RangeFamilyName,
  ): number {
    const { fourBetIPMultiplier, fourBetOOPMultiplier, maxBetSize } = this.getProfile(family)
    const multiplier = this.isPositionIP(fourBettor, threeBettor) ? fourBetIPMultiplier : fourBetOOPMultiplier
    return Math.min(Math.round(this.getThreeBet(threeBettor, opener, family) * multiplier), maxBetSize)
  }

  getFiveBet(family?: RangeFamilyName): number {
    return this.getProfile(family).maxBetSize
  }

  getAnteSize(family?: RangeFamilyName): number {
    return this.getProfile(family).anteSize
  }
}
