import { isInPosition, type SeatName } from './seats'

/** How large the raises before the flop are, as raise-to amounts in big blinds. */
export interface SizingProfile {
  /** Of every seat but the small blind, which acts first after the flop. */
  openRaiseIP: number
  openRaiseOOP: number
  /** Times the open, for a 3-bettor who acts after the opener (IP) or before him (OOP). */
  threeBetIPMultiplier: number
  threeBetOOPMultiplier: number
  threeBetMin?: number
  threeBetIPMax?: number
  threeBetOOPMax?: number
  /** Times the 3-bet. */
  fourBetIPMultiplier: number
  fourBetOOPMultiplier: number
  /** The stack. No raise is larger, and every 5-bet is as large. */
  maxBetSize: number
  anteSize: number
}

/** A factor that takes every raise to the stack. */
const ALL_IN = 100

const cash = (openRaiseIP: number): SizingProfile => ({
  openRaiseIP,
  openRaiseOOP: openRaiseIP + 0.5,
  threeBetIPMultiplier: 3,
  threeBetOOPMultiplier: 5,
  threeBetMin: 7,
  fourBetIPMultiplier: 2,
  fourBetOOPMultiplier: 2.5,
  maxBetSize: 100,
  anteSize: 0,
})

const shortStacked = (maxBetSize: number, openRaiseIP: number, openRaiseOOP: number): SizingProfile => ({
  openRaiseIP,
  openRaiseOOP,
  threeBetIPMultiplier: ALL_IN,
  threeBetOOPMultiplier: ALL_IN,
  fourBetIPMultiplier: ALL_IN,
  fourBetOOPMultiplier: ALL_IN,
  maxBetSize,
  anteSize: 1,
})

export const SIZING_PROFILES = {
  cash_default: cash(2.5),
  cash_2bb: cash(2),
  cash_3bb: cash(3),
  mtt_100bb: {
    openRaiseIP: 2.3,
    openRaiseOOP: 4,
    threeBetIPMultiplier: 3.5,
    threeBetOOPMultiplier: 4.5,
    threeBetIPMax: 12,
    threeBetOOPMax: 12,
    fourBetIPMultiplier: 2.2,
    fourBetOOPMultiplier: 2.5,
    maxBetSize: 100,
    anteSize: 1,
  },
  mtt_40bb: {
    ...shortStacked(40, 2.3, 3.5),
    threeBetIPMultiplier: 3,
    threeBetOOPMultiplier: 4,
    threeBetIPMax: 9,
    threeBetOOPMax: 10,
  },
  mtt_20bb: shortStacked(20, 2, 3),
  mtt_10bb: shortStacked(10, 10, 10),
  mtt_5bb: shortStacked(5, 5, 5),
} as const satisfies Record<string, SizingProfile>

export const openRaiseOf = ({ openRaiseIP, openRaiseOOP }: SizingProfile, opener: SeatName): number =>
  opener === 'SB' ? openRaiseOOP : openRaiseIP

export function threeBetOf(profile: SizingProfile, threeBettor: SeatName, opener: SeatName): number {
  const [multiplier, most = Infinity] = isInPosition(threeBettor, opener)
    ? [profile.threeBetIPMultiplier, profile.threeBetIPMax]
    : [profile.threeBetOOPMultiplier, profile.threeBetOOPMax]
  const size = Math.max(openRaiseOf(profile, opener) * multiplier, profile.threeBetMin ?? 0)
  return Math.min(size, most, profile.maxBetSize)
}

/** In whole big blinds. */
export function fourBetOf(
  profile: SizingProfile,
  fourBettor: SeatName,
  threeBettor: SeatName,
  opener: SeatName,
): number {
  const { fourBetIPMultiplier, fourBetOOPMultiplier, maxBetSize } = profile
  const multiplier = isInPosition(fourBettor, threeBettor) ? fourBetIPMultiplier : fourBetOOPMultiplier
  return Math.min(Math.round(threeBetOf(profile, threeBettor, opener) * multiplier), maxBetSize)
}
