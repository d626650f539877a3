import type { CardFace } from '../core/cards'
import type { PlayerCount, SeatName } from '../core/seats'
import type { SeatSlot } from './places'

/**
 * `large`: open cards as big as those at the bottom. `below`: they lie on the felt under a top seat.
 * `glow`, `lit`, `bright-chips`, `bright-stack`: a lesson speaks of the seat, of its turn or place, or of its chips.
 * `short`: few chips are left.
 */
export type SeatEffect = 'large' | 'below' | 'glow' | 'lit' | 'bright-chips' | 'bright-stack' | 'short'

/** `collected`: it goes to the bottom seat. `gone`: it isn't seen, and its place is kept. */
export type PotEffect = 'glow' | 'pulse' | 'collected' | 'gone'

/** Every hand, or the one thing that the player is asked to press: it pulses. */
export type Pressable = 'hands' | 'bottom-hand' | 'dealer' | 'pot'

export interface TableSeat {
  cssClass: SeatSlot
  /** Its place in the order of action is the attribute data-seat-position. */
  position?: SeatName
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
  potEffect?: PotEffect
  board: readonly CardFace[]
  markedBoard?: readonly number[]
  /** The hand's story. */
  lines?: readonly string[]
  pressable?: Pressable
}

/** An amount of chips with at most one decimal. */
export const showChips = (amount: number): string => String(Math.round(amount * 10) / 10)
