import type { SeatName } from '../../core/seats'
import { showChips, type PokerTable, type TableSeat } from '../../table/poker-table'

/** A demonstration table. Its seats go by name, so that a script can say whose chips move. */
export interface LessonTable extends Omit<PokerTable, 'seats' | 'pot' | 'lines'> {
  seats: Readonly<Partial<Record<SeatName, TableSeat>>>
  /** In big blinds. An empty pot isn't shown. */
  pot: number
  /** What follows the pot's amount. */
  unit?: string
}

/** What is different afterwards. */
export interface TableChange extends Partial<Omit<LessonTable, 'seats' | 'players'>> {
  seats?: Partial<Record<SeatName, Partial<TableSeat>>>
  /** The street has ended: no bets lie in front of the seats any more, and nobody's action is told. */
  streetOver?: true
}

export const FOLDED: Partial<TableSeat> = {
  active: false,
  action: undefined,
  stackAmount: undefined,
  streetBet: undefined,
}

const mapSeats = (seats: LessonTable['seats'], map: (seat: TableSeat, name: SeatName) => TableSeat) =>
  Object.fromEntries(Object.entries(seats).map(([name, seat]) => [name, map(seat, name as SeatName)]))

export function changeTable(table: LessonTable, { seats = {}, streetOver, ...rest }: TableChange): LessonTable {
  const ending = streetOver && { streetBet: undefined, action: undefined }
  return { ...table, ...rest, seats: mapSeats(table.seats, (seat, name) => ({ ...seat, ...ending, ...seats[name] })) }
}

/** Nothing stands out, and whoever has folded has no cards left. */
export const atRest = (table: LessonTable): LessonTable => ({
  ...table,
  markedBoard: undefined,
  potEffect: undefined,
  seats: mapSeats(table.seats, seat => ({
    ...seat,
    effects: undefined,
    markedCards: undefined,
    cards: seat.active ? seat.cards : [],
  })),
})

export const drawTable = ({ pot, unit = '', seats, ...table }: LessonTable): PokerTable => ({
  ...table,
  seats: Object.values(seats),
  pot: pot > 0 || table.potEffect === 'gone' ? showChips(pot) + unit : undefined,
})
