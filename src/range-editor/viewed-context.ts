import type { GameType, RangeFamily, RangeFamilyName } from '../core/range-families'
import { actsBefore, seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'
import { heroActsFirst, scenarioRow, type Scenario } from './scenarios'

export const FORMATS = ['Cash', 'MTT'] as const satisfies readonly GameType[]
export const RANGE_TYPES = ['KVX', 'Simple', 'Pro', 'GTO'] as const
export const PLAYER_COUNTS = [6, 8, 9] as const satisfies readonly PlayerCount[]
export const OPENING_SIZES = ['2.5bb', '2bb', '3bb'] as const
const TOURNAMENT_STACKS = [100, 40, 20, 10, 5] as const satisfies readonly RangeFamily['stack'][]

export type RangeType = (typeof RANGE_TYPES)[number]
export type OpeningSize = (typeof OPENING_SIZES)[number]

/** The operations that choose what the range viewer shows. */
export interface ContextControls {
  changeFormat(format: GameType): void
  changeRangeType(type: RangeType): void
  changePlayers(players: PlayerCount): void
  changeStack(stack: RangeFamily['stack']): void
  changeOpeningSize(size: OpeningSize): void
  scenarioChanged(scenario: Scenario): void
  changeYourPosition(seat: SeatName): void
  changeOpponentPosition(seat: SeatName): void
}

/** What the range viewer shows: a family's table, and one decision in it. Every change leaves a decision that exists. */
export class ViewedContext implements ContextControls {
  format: GameType = 'Cash'
  rangeType: RangeType = 'KVX'
  players: PlayerCount = 6
  stack: RangeFamily['stack'] = 100
  /** Kept while another type or format is shown. */
  openingSize: OpeningSize = '2.5bb'
  scenario: Scenario = 'Unopened'
  yourPosition: SeatName = 'LJ'
  /** Kept while the pot is unopened and no villain is shown. */
  opponentPosition: SeatName = 'LJ'

  get selectedBuiltInRange(): RangeFamilyName {
    const family = `${this.format} - ${this.stack} bb ${this.rangeType}`
    return this.hasOpeningSizes && this.openingSize !== '2.5bb' ? `${family} ${this.openingSize}` : family
  }

  get rangeTypes(): readonly RangeType[] {
    return this.format === 'Cash' ? RANGE_TYPES : ['KVX', 'GTO']
  }

  get stacks(): readonly RangeFamily['stack'][] {
    return this.format === 'Cash' ? [100] : TOURNAMENT_STACKS
  }

  get hasOpeningSizes(): boolean {
    return this.format === 'Cash' && this.rangeType === 'GTO'
  }

  get showVillain(): boolean {
    return this.scenario !== 'Unopened'
  }

  /** Nobody acts after the big blind, nobody before the table's first seat. */
  get heroSeats(): readonly SeatName[] {
    const seats = seatsOfTable(this.players)
    return heroActsFirst(this.scenario) ? seats.slice(0, -1) : seats.slice(1)
  }

  get villainSeats(): readonly SeatName[] {
    const hero = this.yourPosition
    return seatsOfTable(this.players).filter(seat =>
      heroActsFirst(this.scenario) ? actsBefore(hero, seat) : actsBefore(seat, hero),
    )
  }

  changeFormat(format: GameType): void {
    this.format = format
    this.stack = 100
    this.changeRangeType(this.rangeType)
  }

  changeRangeType(type: RangeType): void {
    this.rangeType = this.rangeTypes.includes(type) ? type : 'KVX'
  }

  changePlayers(players: PlayerCount): void {
    this.players = players
    this.yourPosition = seatsOfTable(players)[0]
    this.scenarioChanged('Unopened')
  }

  changeStack(stack: RangeFamily['stack']): void {
    this.stack = stack
    if (stack < scenarioRow(this.scenario).leastStack) this.scenarioChanged('Unopened')
  }

  changeOpeningSize(size: OpeningSize): void {
    this.openingSize = size
  }

  scenarioChanged(scenario: Scenario): void {
    this.scenario = scenario
    if (heroActsFirst(scenario) && this.yourPosition === 'BB') this.yourPosition = 'SB'
    if (!this.showVillain) return
    this.seatVillain()
    if (this.yourPosition === this.opponentPosition) this.yourPosition = this.heroSeats[0]
  }

  /** Also while the villain is hidden: the next scenario starts from a pair that fits. */
  changeYourPosition(seat: SeatName): void {
    this.yourPosition = seat
    this.seatVillain()
  }

  changeOpponentPosition(seat: SeatName): void {
    this.opponentPosition = seat
  }

  /** A villain whose seat doesn't fit the scenario moves to the one that fits every hero. */
  private seatVillain(): void {
    if (this.villainSeats.includes(this.opponentPosition)) return
    this.opponentPosition = heroActsFirst(this.scenario) ? 'BB' : seatsOfTable(this.players)[0]
  }
}
