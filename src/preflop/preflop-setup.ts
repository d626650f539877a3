import { computed, signal } from '@angular/core'
import { hasMixedHands, type RangeFamilyName } from '../core/range-families'
import { seatsOfTable, type SeatFilter } from '../core/seats'
import { categoryMenu } from '../core/spot-categories'
import type { PreflopScenarioCategory } from '../core/spots'
import type { RngMode } from '../ranges/roll'
import { trainedFamily } from '../ranges/trained-family'
import type { OwnRanges } from '../services/own-ranges'
import { simulatorSettings, stackDepth } from '../training/simulator-options'

type TableSize = 6 | 9

/** What the settings screen offers and what is chosen. Seat and action hold for one game and are never stored. */
export class PreflopSetup {
  readonly ranges = this.ownRanges.families
  private readonly chosenRange = signal(trainedFamily.read())
  readonly range = computed(() => this.ownRanges.played(this.chosenRange()))
  readonly players = signal<TableSize>(6)
  readonly rng = signal<RngMode>('Off')
  readonly yourPosition = signal<SeatFilter>('Any')
  readonly action = signal<PreflopScenarioCategory>('Any')

  readonly positions = computed((): readonly SeatFilter[] => ['Any', ...seatsOfTable(this.players())])
  readonly actions = computed(() => categoryMenu(stackDepth(this.range()), this.players(), this.yourPosition()))
  /** Only where hands are mixed is there something to roll for. */
  readonly showsRng = computed(() => hasMixedHands(this.range()))

  constructor(private readonly ownRanges: Pick<OwnRanges, 'families' | 'played'>) {}

  loadPreflopSettings(): void {
    this.chosenRange.set(trainedFamily.read())
    this.players.set(simulatorSettings.players.read() === 9 ? 9 : 6)
    this.rng.set(simulatorSettings.rng.read())
    this.yourPosition.set('Any')
    this.action.set('Any')
    // The simulator may have left a table of a size that isn't played here.
    simulatorSettings.players.write(this.players())
  }

  savePreflopSettings(): void {
    trainedFamily.write(this.chosenRange())
    simulatorSettings.players.write(this.players())
    simulatorSettings.rng.write(this.rng())
  }

  changeRange(range: RangeFamilyName): void {
    this.chosenRange.set(range)
    this.rng.set('Off')
    this.keepPossible()
  }

  changePlayers(players: TableSize): void {
    this.players.set(players)
    if (!this.positions().includes(this.yourPosition())) this.yourPosition.set('LJ')
    this.keepPossible()
  }

  changePosition(position: SeatFilter): void {
    this.yourPosition.set(position)
    this.keepPossible()
  }

  /** An action that the seat can't have any more is drawn again. */
  private keepPossible(): void {
    if (!this.actions().includes(this.action())) this.action.set('Any')
  }
}
