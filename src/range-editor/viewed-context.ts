import {
  STACK_DEPTHS,
  type GameType,
  type RangeFamilyName,
  type RangeType,
  type StackDepth,
} from '../core/range-families'
import { seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'
import { isOpener, opponentSeats, spotKey, type PreflopScenarioKey } from '../core/spots'
import { chosenFamily, hasOpeningSizes, rangeTypesOf, type OpeningSize } from '../ranges/range-choice'
import { scenarioRow, SCENARIOS, type Scenario } from './scenarios'

export const FORMATS = ['Cash', 'MTT'] as const satisfies readonly GameType[]
export const PLAYER_COUNTS = [6, 8, 9] as const satisfies readonly PlayerCount[]

/** The built-in ranges, or the player's own. */
export type Segment = 'tavrun' | 'custom'

/** What the range viewer shows: ranges, and one decision in them. Every change gives a new one, with a decision that exists. */
export class ViewedContext {
  readonly segmentSelected: Segment = 'tavrun'
  /** The name of one of the player's collections, if he has any. */
  readonly selectedYourRange: string = ''
  readonly format: GameType = 'Cash'
  readonly rangeType: RangeType = 'KVX'
  readonly players: PlayerCount = 6
  readonly stack: StackDepth = 100
  /** Kept while another type or format is shown. */
  readonly openingSize: OpeningSize = '2.5bb'
  readonly scenario: Scenario = 'Unopened'
  readonly yourPosition: SeatName = 'LJ'
  /** Kept while the pot is unopened and no villain is shown. */
  readonly opponentPosition: SeatName = 'LJ'

  get isOwn(): boolean {
    return this.segmentSelected === 'custom'
  }

  get selectedBuiltInRange(): RangeFamilyName {
    return chosenFamily(this)
  }

  get rangeTypes(): readonly RangeType[] {
    return rangeTypesOf(this.format)
  }

  get stacks(): readonly StackDepth[] {
    return this.format === 'Cash' ? [100] : STACK_DEPTHS
  }

  get hasOpeningSizes(): boolean {
    return hasOpeningSizes(this)
  }

  /** Own ranges tell no stack, and have them all. */
  get scenarios() {
    return SCENARIOS.filter(row => this.isOwn || row.leastStack <= this.stack)
  }

  get showVillain(): boolean {
    return this.scenario !== 'Unopened'
  }

  /** Nobody acts after the big blind, nobody before the table's first seat. */
  get heroSeats(): readonly SeatName[] {
    return seatsOfTable(this.players).filter(seat => this.opponentsOf(seat).length > 0)
  }

  get villainSeats(): readonly SeatName[] {
    return this.opponentsOf(this.yourPosition)
  }

  get spot(): PreflopScenarioKey {
    const { bets } = scenarioRow(this.scenario)
    return spotKey({ bets, hero: this.yourPosition, opponent: this.opponentPosition })
  }

  segmentChanged(segmentSelected: Segment): ViewedContext {
    return this.with({ segmentSelected })
  }

  rangeChange(selectedYourRange: string): ViewedContext {
    return this.with({ selectedYourRange })
  }

  changeFormat(format: GameType): ViewedContext {
    return this.with({ format, stack: 100 }).changeRangeType(this.rangeType)
  }

  changeRangeType(type: RangeType): ViewedContext {
    return this.with({ rangeType: this.rangeTypes.includes(type) ? type : 'KVX' })
  }

  changePlayers(players: PlayerCount): ViewedContext {
    return this.with({ players, yourPosition: seatsOfTable(players)[0] }).scenarioChanged('Unopened')
  }

  changeStack(stack: StackDepth): ViewedContext {
    const changed = this.with({ stack })
    return stack < scenarioRow(this.scenario).leastStack ? changed.scenarioChanged('Unopened') : changed
  }

  changeOpeningSize(openingSize: OpeningSize): ViewedContext {
    return this.with({ openingSize })
  }

  scenarioChanged(scenario: Scenario): ViewedContext {
    const isLast = isOpener(scenarioRow(scenario).bets) && this.yourPosition === 'BB'
    const changed = this.with({ scenario, yourPosition: isLast ? 'SB' : this.yourPosition })
    if (!changed.showVillain) return changed
    const seated = changed.seatVillain()
    const { heroSeats, opponentPosition } = seated
    return seated.yourPosition === opponentPosition ? seated.with({ yourPosition: heroSeats[0] }) : seated
  }

  /** Also while the villain is hidden: the next scenario starts from a pair that fits. */
  changeYourPosition(yourPosition: SeatName): ViewedContext {
    return this.with({ yourPosition }).seatVillain()
  }

  changeOpponentPosition(opponentPosition: SeatName): ViewedContext {
    return this.with({ opponentPosition })
  }

  /** A villain whose seat doesn't fit the scenario moves to the one that fits every hero. */
  private seatVillain(): ViewedContext {
    if (this.villainSeats.includes(this.opponentPosition)) return this
    const { bets } = scenarioRow(this.scenario)
    return this.with({ opponentPosition: isOpener(bets) ? 'BB' : seatsOfTable(this.players)[0] })
  }

  private opponentsOf(hero: SeatName): readonly SeatName[] {
    return opponentSeats(scenarioRow(this.scenario).bets, hero, this.players)
  }

  private with(change: Partial<ViewedContext>): ViewedContext {
    return Object.assign(new ViewedContext(), this, change)
  }
}
