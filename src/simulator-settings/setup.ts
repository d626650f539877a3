import { getSupportedPostflopFilterScenarios } from '../core/postflop-draw'
import { STACK_DEPTHS, type GameType, type RangeFamilyName, type StackDepth } from '../core/range-families'
import { seatsOfTable, type PlayerCount, type SeatName } from '../core/seats'
import { categoryMenu, stackDepth } from '../core/spot-categories'
import type { PreflopScenarioCategory } from '../core/spots'
import { choice, setting } from '../platform/setting'
import {
  chosenFamily,
  hasOpeningSizes,
  OPENING_SIZES,
  RANGE_TYPES,
  rangeTypesOf,
  type OpeningSize,
  type RangeType,
} from '../ranges/range-choice'
import type { RngMode } from '../ranges/roll'
import { trainedFamily } from '../ranges/trained-family'
import { speedSetting } from '../training/animation-speed'
import {
  simulatorSettings as stored,
  type gameTypeOptions,
  type SimulatorTrainingMode,
} from '../training/simulator-options'
import type { GameMode } from '../training/trainer'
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
  type Offer,
} from './filters'

const rangeTypeSetting = setting<RangeType>(
  'simulatorPreflopGameplan',
  'KVX',
  text => RANGE_TYPES.find(type => type.toLowerCase() === text),
  type => type.toLowerCase(),
)
const openingSizeSetting = choice('simulatorOpeningSize', OPENING_SIZES, '2.5bb')

const FOCUS_NAMES: Record<SimulatorTrainingMode, string> = {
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
 * What the player has chosen for the simulator. Every choice runs through `settle`, which keeps the others consistent
 * with it, says what it had to change, and stores everything on the device, where the simulator reads it.
 */
export class SimulatorSetup {
  mode: GameMode = 'practice'
  gameType: (typeof gameTypeOptions)[number] = 'cash'
  trainingMode: SimulatorTrainingMode = 'full-hand'
  tableSize: PlayerCount = 6
  preflopGameplan: RangeType = 'KVX'
  stackSize: StackDepth = 100
  openingSize: OpeningSize = '2.5bb'
  pokerSpeed = 2
  rng: RngMode = 'Off'
  filters: FilterState = NO_FILTERS

  constructor(private readonly queueSettingAdjustment: (title: string, message: string) => void) {}

  /** Takes over what the device knows. */
  loadSimulatorSettings(): void {
    this.mode = stored.mode.read()
    this.gameType = stored.gameType.read() ?? 'cash'
    this.trainingMode = stored.trainingMode.read()
    this.preflopGameplan = rangeTypeSetting.read()
    this.stackSize = stored.stackSize.read() ?? this.stackSize
    this.openingSize = openingSizeSetting.read()
    this.tableSize = stored.players.read()
    this.rng = stored.rng.read()
    this.pokerSpeed = speedSetting.read()
    this.filters = {
      yourPositions: stored.yourPositions.read(),
      opponentPositions: stored.opponentPositions.read(),
      actionSelection: stored.action.read(),
    }
    this.settle()
  }

  setMode(mode: GameMode): void {
    this.mode = this.allowPlayMode ? mode : 'practice'
    this.settle()
  }

  /** The two kinds of focus area keep their filters apart: each finds its own again where the others don't fit. */
  setTrainingMode(trainingMode: SimulatorTrainingMode): void {
    if (trainingMode === this.trainingMode) return
    const chosen = this.filters
    const wasPostflop = this.isStandalonePostflop
    this.trainingMode = trainingMode
    this.ensureStackMatchesGameType()
    const misfit = this.isStandalonePostflop && !isSameFilterState(keepOffered(this.offer, chosen), chosen)
    const leavesPostflop = wasPostflop && !this.isStandalonePostflop
    if (misfit || leavesPostflop) this.filters = filterProfile(trainingMode).read() ?? chosen
    this.settle()
    if (misfit)
      this.queueSettingAdjustment(
        'Preflop Filters Updated',
        'Some selected positions in this filter are not available in this mode, so we adjusted the filter.',
      )
  }

  setTableSize(tableSize: PlayerCount): void {
    const gone = this.filters.yourPositions.filter(seat => !seatsOfTable(tableSize).includes(seat))
    this.tableSize = tableSize
    if (gone.length)
      this.queueSettingAdjustment(
        'Positions Updated',
        tableSize === 8
          ? "EP1 removed - this position doesn't exist in 8-max."
          : `${gone.join(', ')} removed - these positions don't exist in 6-max.`,
      )
    this.settle()
  }

  /** For the choices that ask nothing but to be taken. */
  choose(
    change: Partial<
      Pick<SimulatorSetup, 'gameType' | 'preflopGameplan' | 'stackSize' | 'openingSize' | 'pokerSpeed' | 'rng'>
    >,
  ): void {
    Object.assign(this, change)
    this.settle()
  }

  setAction(actionSelection: PreflopScenarioCategory): void {
    this.filter({ actionSelection })
  }

  toggleYourPosition(seat: SeatName): void {
    this.filter({ yourPositions: toggled(this.filters.yourPositions, seat) })
  }

  toggleOpponentPosition(seat: SeatName): void {
    this.filter({ opponentPositions: toggled(this.filters.opponentPositions, seat) })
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

  get allowPlayMode(): boolean {
    return isSameFilterState(this.filters, NO_FILTERS)
  }

  /** Short stacks are played before the flop only. */
  get stackOptions(): readonly StackDepth[] {
    return this.gameType === 'mtt' && this.trainingMode === 'preflop' ? [...STACK_DEPTHS].reverse() : [100]
  }

  get hasOpeningSizes(): boolean {
    return hasOpeningSizes({ format: this.format, rangeType: this.preflopGameplan })
  }

  get preflopGameplanOptions(): readonly RangeType[] {
    return rangeTypesOf(this.format)
  }

  get isStandalonePostflop(): boolean {
    return isStandalonePostflopMode(this.trainingMode)
  }

  /** A roll only matters where hands are mixed and the flop isn't the start. */
  get showRngSetting(): boolean {
    return !this.isStandalonePostflop && ['GTO', 'Pro'].includes(this.preflopGameplan)
  }

  get seats(): readonly SeatName[] {
    return seatsOfTable(this.tableSize)
  }

  /** Those of the stack depth, whatever the chosen seats leave of them. */
  get categories(): readonly PreflopScenarioCategory[] {
    return this.offer.categories()
  }

  get actionOptions(): readonly PreflopScenarioCategory[] {
    return getActionOptions(this.offer, this.filters)
  }

  get playerPositionOptions(): readonly SeatName[] {
    return getHeroOptions(this.offer, this.filters)
  }

  get opponentPositionOptions(): readonly SeatName[] {
    return getVillainOptions(this.offer, this.filters)
  }

  get showOpponentPosition(): boolean {
    return hasOpponent(this.filters)
  }

  get range(): RangeFamilyName {
    const { format, preflopGameplan: rangeType, stackSize: stack, openingSize } = this
    return chosenFamily({ format, rangeType, stack, openingSize })
  }

  get summaryLine(): string {
    return [FOCUS_NAMES[this.trainingMode], `${this.tableSize}-max`, this.range].join(' · ')
  }

  get summaryFiltersLine(): string {
    const { yourPositions, opponentPositions, actionSelection } = this.filters
    const named = (seats: readonly SeatName[]) => seats.join(', ') || 'Any'
    const seats =
      yourPositions.length || opponentPositions.length ? `${named(yourPositions)} vs ${named(opponentPositions)}` : ''
    const action = actionSelection === 'Any' ? '' : getActionShortLabel(actionSelection)
    return [seats, action].filter(Boolean).join(' · ')
  }

  private get format(): GameType {
    return this.gameType === 'cash' ? 'Cash' : 'MTT'
  }

  private get offer(): Offer {
    return {
      players: this.tableSize,
      categories: (seat?: SeatName) => categoryMenu(stackDepth(this.range), this.tableSize, seat ?? 'Any'),
      postflopSpots: this.isStandalonePostflop ? getSupportedPostflopFilterScenarios() : undefined,
    }
  }

  private filter(change: Partial<FilterState>): void {
    this.filters = { ...this.filters, ...change }
    this.settle()
  }

  private settle(): void {
    this.ensureStackMatchesGameType()
    this.ensurePreflopGameplanMatchesGameType()
    this.filters = keepOffered(this.offer, this.filters)
    if (this.mode === 'play' && !this.allowPlayMode) {
      this.mode = 'practice'
      this.queueSettingAdjustment(
        'Mode Changed to Practice',
        "Play mode is not available when using preflop filters. We've switched you to Practice mode.",
      )
    }
    this.persistSettings()
  }

  private ensureStackMatchesGameType(): void {
    if (this.stackOptions.includes(this.stackSize)) return
    const old = this.stackSize
    this.stackSize = this.stackOptions[0]
    const focus = this.trainingMode[0].toUpperCase() + this.trainingMode.slice(1)
    this.queueSettingAdjustment(
      `Stack Size Changed to ${this.stackSize} bb`,
      this.trainingMode === 'preflop'
        ? `${old} bb stacks are not available for ${this.format} games.`
        : `${focus} training only supports ${this.stackSize} bb stacks.`,
    )
  }

  private ensurePreflopGameplanMatchesGameType(): void {
    if (this.preflopGameplanOptions.includes(this.preflopGameplan)) return
    const old = this.preflopGameplan
    this.preflopGameplan = 'KVX'
    this.queueSettingAdjustment(
      'Preflop Strategy Changed',
      `${old} gameplan is only available for Cash games. We've switched you to KVX strategy.`,
    )
  }

  private persistSettings(): void {
    trainedFamily.write(this.range)
    stored.players.write(this.tableSize)
    stored.rng.write(this.rng)
    stored.mode.write(this.mode)
    stored.gameType.write(this.gameType)
    stored.trainingMode.write(this.trainingMode)
    stored.stackSize.write(this.stackSize)
    stored.yourPositions.write(this.filters.yourPositions)
    stored.opponentPositions.write(this.filters.opponentPositions)
    stored.action.write(this.filters.actionSelection)
    stored.endOnFlop.write(this.trainingMode === 'flop')
    rangeTypeSetting.write(this.preflopGameplan)
    openingSizeSetting.write(this.openingSize)
    speedSetting.write(this.pokerSpeed)
    filterProfile(this.trainingMode).write(this.filters)
  }
}

const toggled = (seats: readonly SeatName[], seat: SeatName): SeatName[] =>
  seats.includes(seat) ? seats.filter(other => other !== seat) : [...seats, seat]
