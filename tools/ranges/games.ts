import { fourBetOf, openRaiseOf, SIZING_PROFILES, threeBetOf } from '../../src/core/preflop-sizes'
import { isInPosition, type SeatName } from '../../src/core/seats'
import type { BetCount } from '../../src/core/spots'

/** What is played: cash or tournament, how deep, and how large the raises are. */
export type GameName = keyof typeof SIZING_PROFILES

export const stackOf = (game: GameName): number => SIZING_PROFILES[game].maxBetSize
export const isCash = (game: GameName): boolean => SIZING_PROFILES[game].anteSize === 0
/** Taken from a pot that is all-in before the flop: 5 %, at most 4 bb, as in a 50 NL game. */
export const rakeOf = (game: GameName): number => (isCash(game) ? 4 : 0)

/** Games whose charts, totals and flop values serve where a game has none of its own, best first. */
const BORROWS_FROM: Partial<Record<GameName, GameName[]>> = {
  cash_2bb: ['cash_default'],
  cash_3bb: ['cash_default'],
  mtt_100bb: ['cash_default'],
  mtt_40bb: ['mtt_100bb'],
}

/** What the game has itself, or else the first game that it borrows from. */
export function ownOrBorrowed<T>(game: GameName, find: (game: GameName) => T | undefined): T | undefined {
  for (const source of [game, ...(BORROWS_FROM[game] ?? [])]) {
    const found = find(source)
    if (found) return found
  }
  return undefined
}

/** The bet of this number as a total: 1 is the big blind, 5 always all-in. */
export function betOf(game: GameName, bets: BetCount, opener: SeatName, answerer: SeatName): number {
  const sizes = SIZING_PROFILES[game]
  if (bets === 1) return 1
  if (bets === 2) return openRaiseOf(sizes, opener)
  if (bets === 3) return threeBetOf(sizes, answerer, opener)
  return bets === 4 ? fourBetOf(sizes, opener, answerer, opener) : stackOf(game)
}

export const blindOf = (seat: SeatName): number => (seat === 'SB' ? 0.5 : seat === 'BB' ? 1 : 0)

/** Antes, and the blinds of those who are not in the pot. */
export const deadMoney = (game: GameName, ...players: SeatName[]): number =>
  players.reduce((dead, seat) => dead - blindOf(seat), 1.5 + SIZING_PROFILES[game].anteSize)

/** In position against the open, with nothing in the pot yet. */
export const isColdCaller = (seat: SeatName, opener: SeatName): boolean =>
  blindOf(seat) === 0 && isInPosition(seat, opener)
