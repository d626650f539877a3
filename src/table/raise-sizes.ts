import { findFamily, type RangeFamilyName } from '../core/range-families'
import type { PlayerCount, SeatName } from '../core/seats'
import { parseSpot, type BetCount, type PreflopScenarioKey } from '../core/spots'

/** How many big blinds a raise puts in front of its seat. The raisers so far stand in order, its own seat last. */
export type SizeOfRaise = (bets: BetCount, raisers: readonly SeatName[]) => number

/** The sizes that the preflop and the postflop trainer show, in big blinds. */
export interface RaiseSizes {
  openRaiseIP: number
  openRaiseOOP: number
  threeBetIP: number
  threeBetOOP: number
  threeBetBBvsSB: number
  fourBetIP: number
  fourBetOOP: number
  fiveBet: number
}

const USUAL: RaiseSizes = {
  openRaiseIP: 2.5,
  openRaiseOOP: 3,
  threeBetIP: 7.5,
  threeBetOOP: 12,
  threeBetBBvsSB: 9,
  fourBetIP: 23,
  fourBetOOP: 20,
  fiveBet: 100,
}

/** Tournament tables by their depth. Those of 40 and 5 big blinds, and all cash tables, take the usual sizes. */
const TOURNAMENT: Readonly<Record<number, Partial<RaiseSizes>>> = {
  100: {
    openRaiseIP: 2.3,
    openRaiseOOP: 4,
    threeBetIP: 8,
    threeBetOOP: 11,
    threeBetBBvsSB: 12,
    fourBetIP: 23,
    fourBetOOP: 21,
  },
  20: { openRaiseIP: 2, openRaiseOOP: 3, threeBetIP: 20, threeBetOOP: 20, threeBetBBvsSB: 20 },
  10: { openRaiseIP: 10, openRaiseOOP: 10 },
}

export function raiseSizes(family: RangeFamilyName): RaiseSizes {
  const { game, stack } = findFamily(family) ?? { game: 'Cash', stack: 100 }
  return game === 'MTT' ? { ...USUAL, ...TOURNAMENT[stack] } : USUAL
}

const isBlind = (seat: SeatName): boolean => seat === 'SB' || seat === 'BB'

/** Six-handed, a raise is sized by who acts first after the flop. */
export function sixHandedSizes(sizes: RaiseSizes): SizeOfRaise {
  return (bets, [opener, threeBettor]) => {
    const blindBattle = opener === 'SB'
    switch (bets) {
      case 2:
        return blindBattle ? sizes.openRaiseOOP : sizes.openRaiseIP
      case 3:
        if (blindBattle) return sizes.threeBetBBvsSB
        return isBlind(threeBettor) ? sizes.threeBetOOP : sizes.threeBetIP
      case 4:
        return isBlind(threeBettor) && !blindBattle ? sizes.fourBetIP : sizes.fourBetOOP
      default:
        return sizes.fiveBet
    }
  }
}

/** The preflop trainer's sizes. Nine-handed they hardly look at the seats. */
export function trainerSizes(sizes: RaiseSizes, players: PlayerCount, key: PreflopScenarioKey): SizeOfRaise {
  if (players === 6) {
    return sixHandedSizes(key === '5BetBBvsSB' ? { ...sizes, threeBetBBvsSB: 10 } : sizes)
  }
  const facing3Bet = parseSpot(key)?.bets === 3
  return (bets, [opener, threeBettor]) => {
    switch (bets) {
      case 2:
        return sizes.openRaiseIP
      case 3:
        return facing3Bet && isBlind(threeBettor) && opener !== 'SB' ? sizes.threeBetOOP : sizes.threeBetIP
      case 4:
        return sizes.fourBetOOP
      default:
        return sizes.fiveBet
    }
  }
}
