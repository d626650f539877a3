/** The nine seats in preflop order of action. The member's name is the seat's text everywhere. */
export enum TablePosition {
  EP1,
  EP2,
  EP3,
  LJ,
  HJ,
  CO,
  BTN,
  SB,
  BB,
}

export type SeatName = keyof typeof TablePosition
export type SeatFilter = SeatName | 'Any'
export type PlayerCount = 6 | 8 | 9

export const ALL_SEATS: readonly SeatName[] = ['EP1', 'EP2', 'EP3', 'LJ', 'HJ', 'CO', 'BTN', 'SB', 'BB']

/** After the flop the blinds act first; a later seat is in position against an earlier one. */
export const POSTFLOP_ORDER: readonly SeatName[] = ['SB', 'BB', 'EP1', 'EP2', 'EP3', 'LJ', 'HJ', 'CO', 'BTN']

/** The seats of a table, first to act before the flop first. */
export function seatsOfTable(players: PlayerCount): readonly SeatName[] {
  return ALL_SEATS.slice(ALL_SEATS.length - players)
}

export function isSeatName(text: string): text is SeatName {
  return (ALL_SEATS as readonly string[]).includes(text)
}

export function actsBefore(seat: SeatName, other: SeatName): boolean {
  return TablePosition[seat] < TablePosition[other]
}

/** Whether a seat acts after another one on flop, turn and river. */
export function isInPosition(seat: SeatName, other: SeatName): boolean {
  return POSTFLOP_ORDER.indexOf(seat) > POSTFLOP_ORDER.indexOf(other)
}
