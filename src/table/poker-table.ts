import type { CardFace } from '../core/cards'
import type { PlayerCount, TablePosition } from '../core/seats'
import type { SeatSlot } from './places'

/** `large`: open cards as big as those at the bottom. `below`: they lie on the felt under a top seat. */
export type SeatEffect = 'large' | 'below'

export interface TableSeat {
  cssClass: SeatSlot
  /** Only for the attribute data-seat-position. */
  position?: TablePosition
  label: string
  /** Still in the hand: full frame, light label. */
  active: boolean
  /** Full frame even when out of the hand. */
  highlight?: boolean
  /** Drawn as listed; an empty list draws nothing. */
  cards: readonly CardFace[]
  /** Which of the cards stand out, by their place in the list. */
  markedCards?: readonly number[]
  stackAmount?: number
  /** A text in place of the amount. */
  stackLabel?: string
  /** Chips in front of the seat. */
  streetBet?: number
  /** The badge, ready to read. */
  action?: string
  isWinner?: boolean
  dealer?: boolean
  effects?: readonly SeatEffect[]
}

/**
 * A table as it is seen at one moment. Nobody changes the one on show: the next one takes its place, and the view
 * moves what differs.
 */
export interface PokerTable {
  players: PlayerCount
  seats: readonly TableSeat[]
  /** What follows "Pot: ". */
  pot?: string
  board: readonly CardFace[]
  markedBoard?: readonly number[]
  /** The hand's story. */
  lines?: readonly string[]
}

/** An amount of chips with at most one decimal. */
export const showChips = (amount: number): string => String(Math.round(amount * 10) / 10)
