import { computed, signal } from '@angular/core'
import { DEFAULT_FAMILY, findFamily, isMixed, type RangeFamilyName, type StackDepth } from '../core/range-families'
import { seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'
import type { PreflopScenarioCategory } from '../core/spots'
import { chosenFamily, hasOpeningSizes } from '../ranges/range-choice'
import { trainedFamily } from '../ranges/trained-family'
import type { SimulatorTrainingMode } from '../training/simulator-options'
import type { GameMode } from '../training/trainer'
import type { Adjustment } from './adjustment-toasts'
import { allowsPlay, correct } from './corrections'
import { filterProfile, isStandalonePostflopMode } from './filter-profiles'
import {
  getActionOptions,
  getHeroOptions,
  getVillainOptions,
  hasOpponent,
  isSameFilterState,
  keepOffered,
  NO_FILTERS,
  type FilterState,
} from './filters'
import {
  formatOf,
  gameplansOf,
  lastCustomRange,
  offerOf,
  readChoice,
  stacksOf,
  storeChoice,
  type Gameplan,
  type SimulatorChoice,
} from './simulator-choice'

export const FOCUS_NAMES: Readonly<Record<SimulatorTrainingMode, string>> = {
  'full-hand': 'Full Hand',
  preflop: 'Preflop',
  flop: 'Flop',
  postflop: 'Postflop',
}

const SHORT_LABELS: Partial<Record<PreflopScenarioCategory, string>> = {
  'Unopened pot': 'RFI',
  'Opponent raised': 'vs Raise',
  'Opponent 3-bet': 'vs 3-bet',
  'Opponent 4-bet': 'vs 4-bet',
  'Opponent 5-bet': 'vs 5-bet',
}
export const getActionShortLabel = (category: PreflopScenarioCategory): string => SHORT_LABELS[category] ?? category

/**
 * The settings as they are chosen. Every choice brings the others in keeping with it, tells what had to change, and is
 * stored on the device, where the simulator reads it.
 */
export class SimulatorSetup {
  readonly chosen = signal(readChoice())
  private readonly offer = computed(() => offerOf(this.chosen()))

  constructor(
    private readonly tell: (adjustment: Adjustment) => void,
    /** The player's collections, once they are known. */
    readonly userCustomRanges: () => readonly RangeFamilyName[] | undefined,
  ) {}

  /** Takes over what the device knows. */
  loadSimulatorSettings(): void {
    this.chosen.set(readChoice())
    this.choose({})
  }

  choose(asked: Partial<SimulatorChoice>): void {
    const { chosen, adjustments } = correct(this.chosen(), asked, choice => this.rangeOf(choice))
    this.chosen.set(chosen)
    adjustments.forEach(this.tell)
    this.persistSettings()
  }

  setMode(mode: GameMode): void {
    this.choose({ mode: this.allowPlayMode ? mode : 'practice' })
  }

  /** The two kinds of focus area keep their filters apart: each finds its own again where the others don't fit. */
  setTrainingMode(trainingMode: SimulatorTrainingMode): void {
    const before = this.chosen()
    if (trainingMode === before.trainingMode) return
    const isPostflop = isStandalonePostflopMode(trainingMode)
    const onFlop = offerOf({ ...before, trainingMode, stackSize: 100 })
    const misfit = isPostflop && !isSameFilterState(keepOffered(onFlop, before.filters), before.filters)
    const leavesPostflop = this.isStandalonePostflop && !isPostflop
    const own = misfit || leavesPostflop ? filterProfile(trainingMode).read() : undefined
    this.choose({ trainingMode, filters: own ?? before.filters })
    if (misfit)
      this.tell({
        header: 'Preflop Filters Updated',
        message: 'Some selected positions in this filter are not available in this mode, so we adjusted the filter.',
      })
  }

  setTableSize(tableSize: PlayerCount): void {
    const gone = this.chosen().filters.yourPositions.filter(seat => !seatsOfTable(tableSize).includes(seat))
    if (gone.length)
      this.tell({
        header: 'Positions Updated',
        message:
          tableSize === 8
            ? "EP1 removed - this position doesn't exist in 8-max."
            : `${gone.join(', ')} removed - these positions don't exist in 6-max.`,
      })
    this.choose({ tableSize })
  }

  /** One spot before the flop is practised by playing it, at the smallest table that has its seats. */
  prepareSpot(seats: readonly (string | undefined)[]): void {
    this.choose({ simulatorMode: 'simulated-play' })
    const hasSeats = seats.every(seat => !seat || (seatsOfTable(6) as readonly string[]).includes(seat))
    this.setTableSize(hasSeats ? 6 : 9)
    this.setTrainingMode('preflop')
  }

  setAction(actionSelection: PreflopScenarioCategory): void {
    this.filter({ actionSelection })
  }

  toggleYourPosition(seat: SeatName): void {
    this.filter({ yourPositions: toggled(this.chosen().filters.yourPositions, seat) })
  }

  toggleOpponentPosition(seat: SeatName): void {
    this.filter({ opponentPositions: toggled(this.chosen().filters.opponentPositions, seat) })
  }

  clearYourPositions(): void {
    this.filter({ yourPositions: [] })
  }

  clearOpponentPositions(): void {
    this.filter({ opponentPositions: [] })
  }

  resetPreflopFilters(): void {
    this.filter(NO_FILTERS)
  }

  private filter(change: Partial<FilterState>): void {
    this.choose({ filters: { ...this.chosen().filters, ...change } })
  }

  get allowPlayMode(): boolean {
    return allowsPlay(this.chosen())
  }

  get stackOptions(): readonly StackDepth[] {
    return stacksOf(this.chosen())
  }

  get hasOpeningSizes(): boolean {
    const chosen = this.chosen()
    return hasOpeningSizes({ format: formatOf(chosen), rangeType: chosen.preflopGameplan })
  }

  get preflopGameplanOptions(): readonly Gameplan[] {
    return gameplansOf(this.chosen())
  }

  get isStandalonePostflop(): boolean {
    return isStandalonePostflopMode(this.chosen().trainingMode)
  }

  /** A roll only matters where hands may be mixed and the flop isn't the start. */
  get showRngSetting(): boolean {
    const { preflopGameplan } = this.chosen()
    return !this.isStandalonePostflop && (preflopGameplan === 'Custom' || isMixed(preflopGameplan))
  }

  get seats(): readonly SeatName[] {
    return seatsOfTable(this.chosen().tableSize)
  }

  /** Those of the stack depth, whatever the chosen seats leave of them. */
  get categories(): readonly PreflopScenarioCategory[] {
    return this.offer().categories()
  }

  get actionOptions(): readonly PreflopScenarioCategory[] {
    return getActionOptions(this.offer(), this.chosen().filters)
  }

  get playerPositionOptions(): readonly SeatName[] {
    return getHeroOptions(this.offer(), this.chosen().filters)
  }

  get opponentPositionOptions(): readonly SeatName[] {
    return getVillainOptions(this.offer(), this.chosen().filters)
  }

  get showOpponentPosition(): boolean {
    return hasOpponent(this.chosen().filters)
  }

  get range(): RangeFamilyName {
    return this.rangeOf(this.chosen())
  }

  private rangeOf(chosen: SimulatorChoice): RangeFamilyName {
    const { preflopGameplan: rangeType, stackSize: stack, openingSize, customRange } = chosen
    if (rangeType !== 'Custom') return chosenFamily({ format: formatOf(chosen), rangeType, stack, openingSize })
    // The first collection, if no other is chosen. Without any, what was played before goes on.
    const before = trainedFamily.read()
    const names = this.userCustomRanges()
    if (!names) return before
    const own = [customRange, before].find(name => names.includes(name)) ?? names[0]
    return own ?? findFamily(before)?.name ?? DEFAULT_FAMILY
  }

  get summaryLine(): string {
    const { trainingMode, tableSize } = this.chosen()
    return [FOCUS_NAMES[trainingMode], `${tableSize}-max`, this.range].join(' · ')
  }

  get summaryFiltersLine(): string {
    const { yourPositions, opponentPositions, actionSelection } = this.chosen().filters
    const named = (seats: readonly SeatName[]) => seats.join(', ') || 'Any'
    const seats =
      yourPositions.length || opponentPositions.length ? `${named(yourPositions)} vs ${named(opponentPositions)}` : ''
    const action = actionSelection === 'Any' ? '' : getActionShortLabel(actionSelection)
    return [seats, action].filter(Boolean).join(' · ')
  }

  persistSettings(): void {
    const { range } = this
    storeChoice(this.chosen(), range)
    if (this.userCustomRanges()?.includes(range)) lastCustomRange.write(range)
  }
}

const toggled = (seats: readonly SeatName[], seat: SeatName): SeatName[] =>
  seats.includes(seat) ? seats.filter(other => other !== seat) : [...seats, seat]
