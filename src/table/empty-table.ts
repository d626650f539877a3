import type { CardFace } from '../core/cards'
import type { PlayerCount } from '../core/seats'
import { PLACES } from './places'
import type { PokerTable, TableSeat } from './poker-table'

const NO_CARDS: readonly CardFace[] = ['noCard', 'noCard']

/** Before the first hand: the seats are there, and two empty places for the hero's cards. */
export function emptyTable(players: PlayerCount): PokerTable {
  const seats = PLACES[players].map(({ slot }): TableSeat => {
    const cards = slot === 'bottomPlayer' ? NO_CARDS : []
    return { cssClass: slot, label: '', active: true, cards }
  })
  return { players, seats, board: [] }
}
