import { signal } from '@angular/core'
import { STACK_DEPTHS, type GameType, type RangeFamilyName, type StackDepth } from '../core/range-families'
import { actsBefore, seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'
import { chosenFamily, hasOpeningSizes, rangeTypesOf, type OpeningSize, type RangeType } from '../ranges/range-choice'
import { heroActsFirst, scenarioRow, type Scenario } from './scenarios'

export const FORMATS = ['Cash', 'MTT'] as const satisfies readonly GameType[]
export const PLAYER_COUNTS = [6, 8, 9] as const satisfies readonly PlayerCount[]

/** The operations that choose what the range viewer shows. */
export interface ContextControls {
  changeFormat(format: GameType): void
  changeRangeType(type: RangeType): void
  changePlayers(players: PlayerCount): void
  changeStack(stack: StackDepth): void
  changeOpeningSize(size: OpeningSize): void
  scenarioChanged(scenario: Scenario): void
  changeYourPosition(seat: SeatName): void
  changeOpponentPosition(seat: SeatName): void
}

/** What the range viewer shows: a family's table, and one decision in it. Every change leaves a decision that exists. */
export class ViewedContext implements ContextControls {
  readonly format = signal<GameType>('Cash')
  readonly rangeType = signal<RangeType>('KVX')
  readonly players = signal<PlayerCount>(6)
  readonly stack = signal<StackDepth>(100)
  /** Kept while another type or format is shown. */
  readonly openingSize = signal<OpeningSize>('2.5bb')
  readonly scenario = signal<Scenario>('Unopened')
  readonly yourPosition = signal<SeatName>('LJ')
  /** Kept while the pot is unopened and no villain is shown. */
  readonly opponentPosition = signal<SeatName>('LJ')

  get selectedBuiltInRange(): RangeFamilyName {
    return chosenFamily({
      format: this.format(),
      rangeType: this.rangeType(),
      stack: this.stack(),
      openingSize: this.openingSize(),
    })
  }

  get rangeTypes(): readonly RangeType[] {
    return rangeTypesOf(this.format())
  }

  get stacks(): readonly StackDepth[] {
    return this.format() === 'Cash' ? [100] : STACK_DEPTHS
  }

  get hasOpeningSizes(): boolean {
    return hasOpeningSizes({ format: this.format(), rangeType: this.rangeType() })
  }

  get showVillain(): boolean {
    return this.scenario() !== 'Unopened'
  }

  /** Nobody acts after the big blind, nobody before the table's first seat. */
  get heroSeats(): readonly SeatName[] {
    const seats = seatsOfTable(this.players())
    return heroActsFirst(this.scenario()) ? seats.slice(0, -1) : seats.slice(1)
  }

  get villainSeats(): readonly SeatName[] {
    const hero = this.yourPosition()
    return seatsOfTable(this.players()).filter(seat =>
      heroActsFirst(this.scenario()) ? actsBefore(hero, seat) : actsBefore(seat, hero),
    )
  }

  changeFormat(format: GameType): void {
    this.format.set(format)
    this.stack.set(100)
    this.changeRangeType(this.rangeType())
  }

  changeRangeType(type: RangeType): void {
    this.rangeType.set(this.rangeTypes.includes(type) ? type : 'KVX')
  }

  changePlayers(players: PlayerCount): void {
    this.players.set(players)
    this.yourPosition.set(seatsOfTable(players)[0])
    this.scenarioChanged('Unopened')
  }

  changeStack(stack: StackDepth): void {
    this.stack.set(stack)
    if (stack < scenarioRow(this.scenario()).leastStack) this.scenarioChanged('Unopened')
  }

  changeOpeningSize(size: OpeningSize): void {
    this.openingSize.set(size)
  }

  scenarioChanged(scenario: Scenario): void {
    this.scenario.set(scenario)
    if (heroActsFirst(scenario) && this.yourPosition() === 'BB') this.yourPosition.set('SB')
    if (!this.showVillain) return
    this.seatVillain()
    if (this.yourPosition() === this.opponentPosition()) this.yourPosition.set(this.heroSeats[0])
  }

  /** Also while the villain is hidden: the next scenario starts from a pair that fits. */
  changeYourPosition(seat: SeatName): void {
    this.yourPosition.set(seat)
    this.seatVillain()
  }

  changeOpponentPosition(seat: SeatName): void {
    this.opponentPosition.set(seat)
  }

  /** A villain whose seat doesn't fit the scenario moves to the one that fits every hero. */
  private seatVillain(): void {
    if (this.villainSeats.includes(this.opponentPosition())) return
    this.opponentPosition.set(heroActsFirst(this.scenario()) ? 'BB' : seatsOfTable(this.players())[0])
  }
}
