import type { ActionSequenceEntry, Street } from '../strategy/action-sequence'

/** One action at the table. Everybody but the hero counts as the villain's side. */
export interface SeatAction extends ActionSequenceEntry {
  /** The chips in front of the seat afterwards; absent when the action moves none. */
  to?: number
  /** Nobody chose it: it closes the street of a question that was left open. */
  isFiller?: boolean
}

/** A street as it was played. Stacks, bets and pot are added up from it and stored nowhere. */
export interface StreetRecord {
  street: Street
  actions: SeatAction[]
}
