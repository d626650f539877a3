import { seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'

export type SeatSlot =
  | 'bottomPlayer'
  | 'leftPlayer1'
  | 'leftPlayer2'
  | 'topPlayer'
  | 'rightPlayer1'
  | 'rightPlayer2'
  | 'leftPlayer1_9max'
  | 'leftPlayer2_9max'
  | 'leftPlayer3_9max'
  | 'topPlayer1_9max'
  | 'topPlayer2_9max'
  | 'rightPlayer1_9max'
  | 'rightPlayer2_9max'
  | 'rightPlayer3_9max'

/** The middle of a seat's frame, in percent of the table's width and height. */
export type Point = readonly [left: number, top: number]

export interface Place {
  slot: SeatSlot
  side: 'bottom' | 'left' | 'top' | 'right'
  portrait: Point
  landscape: Point
}

/** Clockwise from the bottom: the next place belongs to the player who acts next. */
const SIX: readonly Place[] = [
  { slot: 'bottomPlayer', side: 'bottom', portrait: [50, 88], landscape: [50, 86] },
  { slot: 'leftPlayer2', side: 'left', portrait: [12, 68], landscape: [14, 70] },
  { slot: 'leftPlayer1', side: 'left', portrait: [12, 32], landscape: [14, 30] },
  { slot: 'topPlayer', side: 'top', portrait: [50, 11], landscape: [50, 13] },
  { slot: 'rightPlayer1', side: 'right', portrait: [88, 32], landscape: [86, 30] },
  { slot: 'rightPlayer2', side: 'right', portrait: [88, 68], landscape: [86, 70] },
]

const NINE: readonly Place[] = [
  { slot: 'bottomPlayer', side: 'bottom', portrait: [50, 88], landscape: [50, 86] },
  { slot: 'leftPlayer3_9max', side: 'left', portrait: [12, 72], landscape: [17, 80] },
  { slot: 'leftPlayer2_9max', side: 'left', portrait: [11, 50], landscape: [9, 50] },
  { slot: 'leftPlayer1_9max', side: 'left', portrait: [12, 28], landscape: [17, 20] },
  { slot: 'topPlayer1_9max', side: 'top', portrait: [33, 11], landscape: [38, 13] },
  { slot: 'topPlayer2_9max', side: 'top', portrait: [67, 11], landscape: [62, 13] },
  { slot: 'rightPlayer1_9max', side: 'right', portrait: [88, 28], landscape: [83, 20] },
  { slot: 'rightPlayer2_9max', side: 'right', portrait: [89, 50], landscape: [91, 50] },
  { slot: 'rightPlayer3_9max', side: 'right', portrait: [88, 72], landscape: [83, 80] },
]

/** Eight players sit at the table for nine with one top seat taken away and the other in the middle. */
const EIGHT: readonly Place[] = NINE.filter(place => place.slot !== 'topPlayer1_9max').map(place =>
  place.slot === 'topPlayer2_9max' ? { ...place, portrait: [50, 11], landscape: [50, 13] } : place,
)

export const PLACES: Readonly<Record<PlayerCount, readonly Place[]>> = { 6: SIX, 8: EIGHT, 9: NINE }

/** Who sits where, the player at the bottom first. */
export function seatsAround(players: PlayerCount, bottom: SeatName): { seat: SeatName; slot: SeatSlot }[] {
  const seats = seatsOfTable(players)
  const first = seats.indexOf(bottom)
  return PLACES[players].map(({ slot }, place) => ({ slot, seat: seats[(first + place) % players] }))
}
