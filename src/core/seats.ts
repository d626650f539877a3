/** The nine seats, first to act before the flop first. Their places here are stored with played hands and never change. */
export const ALL_SEATS = ['EP1', 'EP2', 'EP3', 'LJ', 'HJ', 'CO', 'BTN', 'SB', 'BB'] as const

export type SeatName = (typeof ALL_SEATS)[number]
export type SeatFilter = SeatName | 'Any'
export type PlayerCount = 6 | 8 | 9

/** After the flop the blinds act first; a later seat is in position against an earlier one. */
export const POSTFLOP_ORDER: readonly SeatName[] = ['SB', 'BB', 'EP1', 'EP2', 'EP3', 'LJ', 'HJ', 'CO', 'BTN']

/** The seats of a table, first to act before the flop first. */
export function seatsOfTable(players: PlayerCount): readonly SeatName[] {
  return ALL_SEATS.slice(ALL_SEATS.length - players)
}

export function isSeatName(text: string): text is SeatName {
  return (ALL_SEATS as readonly string[]).includes(text)
}

export const isWanted = (seat: SeatName, filter: SeatFilter): boolean => filter === 'Any' || filter === seat

export function actsBefore(seat: SeatName, other: SeatName): boolean {
  return ALL_SEATS.indexOf(seat) < ALL_SEATS.indexOf(other)
}

/** Whether a seat acts after another one on flop, turn and river. */
export function isInPosition(seat: SeatName, other: SeatName): boolean {
  return POSTFLOP_ORDER.indexOf(seat) > POSTFLOP_ORDER.indexOf(other)
}
