import { afterNextRender, ChangeDetectionStrategy, Component, input, output } from '@angular/core'
import { CardDirective } from '../core/card.directive'
import { ALL_CARDS, type CardFace } from '../core/cards'
import { ALL_SEATS, type SeatName } from '../core/seats'
import { fetchPictures } from './card-pictures'
import { PLACES, type SeatSlot } from './places'
import { showChips, type PokerTable, type TableSeat } from './poker-table'

const BOARD_CARDS = ['Board card 1', 'Board card 2', 'Board card 3', 'Turn card', 'River card']

const isHidden = (face: CardFace): boolean => face === 'bc' || face === 'noCard'

/** Draws a table. What a screen puts between the tags stands under the pot. A seat's name counts as its cards. */
@Component({
  selector: 'app-poker-table',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [CardDirective],
  templateUrl: './poker-table.component.html',
  styleUrl: './poker-table.component.css',
})
export class PokerTableComponent {
  readonly table = input.required<PokerTable>()
  readonly cardsTap = output<SeatSlot>()
  readonly dealerTap = output()
  readonly potTap = output()

  readonly seatOrder: readonly SeatName[] = ALL_SEATS
  readonly isHidden = isHidden
  readonly showChips = showChips
  readonly boardCardName = (index: number): string => BOARD_CARDS[index]

  constructor() {
    afterNextRender(() => fetchPictures(ALL_CARDS))
  }

  place(slot: SeatSlot) {
    return PLACES[this.table().players].find(place => place.slot === slot)!
  }

  seatClasses(seat: TableSeat): string {
    const classes: string[] = [seat.cssClass, this.place(seat.cssClass).side, ...(seat.effects ?? [])]
    if (!seat.active && !seat.highlight) classes.push('out')
    if (!seat.active) classes.push('folded')
    if (!seat.active && seat.cards.includes('bc')) classes.push('thrown-away')
    if (!seat.cards.every(isHidden)) classes.push('open')
    return classes.join(' ')
  }

  handIsPressable(seat: TableSeat): boolean {
    const { pressable } = this.table()
    return pressable === 'hands' || (pressable === 'bottom-hand' && seat.cssClass === 'bottomPlayer')
  }

  placeName(seat: TableSeat, face: CardFace): string {
    if (face === 'bc') return 'Card back'
    if (face === 'noCard') return 'Empty seat'
    return seat.cssClass === 'bottomPlayer' ? 'Hero card' : 'Seat card'
  }
}
