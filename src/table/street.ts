import type { PlayerAction, PlayerRole } from '../core/actions'
import type { TablePosition } from '../core/seats'

export type Street = 'preflop' | 'flop' | 'turn' | 'river'

/** One action at the table. Everybody but the hero counts as the villain's side. */
export interface SeatAction {
  actor: PlayerRole
  position: TablePosition
  action: PlayerAction
  /** The chips in front of the seat afterwards; absent when the action moves none. */
  to?: number
}

/** A street as it was played. Stacks, bets and pot are added up from it and stored nowhere. */
export interface StreetRecord {
  street: Street
  actions: SeatAction[]
}
