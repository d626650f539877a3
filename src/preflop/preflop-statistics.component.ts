import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
} from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { NavController } from '@ionic/angular/nav-controller'
import type { RangeFamilyName } from '../core/range-families'
import type { SeatFilter } from '../core/seats'
import { getPlayerPosition, getVillainPosition, spotOfPair } from '../core/spots'
import { Latest } from '../platform/latest'
import { NextChance } from '../platform/network'
import { PageAlert } from '../platform/page-alert'
import { messageOf } from '../platform/text-of'
import { RangeView } from '../ranges/range-view'
import { OwnRanges } from '../services/own-ranges'
import { PlayerSession, type Player } from '../services/player-session'
import { PreflopStats, type PreflopScenarioSummary } from '../services/preflop-stats'
import { Road } from '../services/road/road'
import type { AccuracyScale } from '../training/accuracy-color'
import { SpotStatsComponent, type CountedSpot } from '../training/spot-stats.component'
import type { ChosenSpots } from './chosen-spots'
import { PREFLOP_TOUR } from './tour'

/** How the player answers by one family: for each kind of spot, and opened for each pair of seats in it. */
@Component({
  selector: 'app-preflop-statistics',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, SpotStatsComponent],
  templateUrl: './preflop-statistics.component.html',
  styleUrl: './preflop-statistics.component.css',
})
export class PreflopStatisticsComponent {
  readonly range = input.required<RangeFamilyName>()
  /** How often the screen has been entered. Each time the figures are read anew. */
  readonly visit = input.required<number>()
  /** "Play" beside a pair of seats. */
  readonly played = output<ChosenSpots>()

  protected readonly session = inject(PlayerSession)
  private readonly ownRanges = inject(OwnRanges)
  private readonly road = inject(Road)
  private readonly stats = inject(PreflopStats)
  private readonly navigation = inject(NavController)
  private readonly alert = inject(PageAlert)
  private readonly rangeView = new RangeView()

  protected readonly scale: AccuracyScale = { good: 95, fair: 75 }
  /** None until they have loaded, for whoever plays and by the family that is chosen. */
  protected readonly categories = linkedSignal<unknown, readonly PreflopScenarioSummary[] | undefined>({
    source: () => [this.session.player, this.range()],
    computation: () => undefined,
  })
  /** The server didn't answer, and is asked again. */
  protected readonly isOutdated = signal(false)
  /** A guest who has played before is told what an account would give him. */
  protected readonly hasPlayed = PREFLOP_TOUR.shown.read()
  private readonly newestCategories = new Latest()
  private readonly newestChart = new Latest()
  private readonly nextChance = new NextChance()

  constructor() {
    effect(() => {
      const [player, range] = [this.session.player, this.range()]
      if (player && this.visit() > 0) untracked(() => void this.readAggregatedPreflopMistakes(player, range))
    })
    inject(DestroyRef).onDestroy(() => this.leave())
  }

  /** The screen is left. What still loads ends with the visit. */
  leave(): void {
    this.newestCategories.drop()
    this.newestChart.drop()
    this.nextChance.drop()
  }

  private async readAggregatedPreflopMistakes(player: Player, range: RangeFamilyName): Promise<void> {
    this.nextChance.drop()
    try {
      const rows = await this.newestCategories.ask(async () => {
        await this.road.arrived()
        return this.stats.getAggregatedPreflopStats(player, range)
      })
      if (!rows) return
      this.categories.set(rows)
      this.isOutdated.set(false)
    } catch (error) {
      console.warn('[PreflopStats] The figures could not be read:', error)
      this.isOutdated.set(true)
      this.nextChance.wait(() => void this.readAggregatedPreflopMistakes(player, range))
    }
  }

  async viewRange({ scenario, positionPair }: CountedSpot): Promise<void> {
    const range = this.range()
    const scenarioText = spotOfPair(scenario, positionPair)!
    try {
      const rangeTable = await this.newestChart.ask(() => this.ownRanges.tableOf(range))
      if (rangeTable) await this.rangeView.show({ scenarioText, range, rangeTable })
    } catch (error) {
      void this.alert.show({ header: `"${range}" could not be loaded`, message: messageOf(error), buttons: ['Ok'] })
    }
  }

  playPosition({ scenario, positionPair }: CountedSpot): void {
    this.played.emit({
      action: scenario,
      yourPosition: getPlayerPosition(positionPair) as SeatFilter,
      opponentPosition: (getVillainPosition(positionPair) ?? 'Any') as SeatFilter,
    })
  }

  goAccount(): void {
    void this.navigation.navigateForward('/account/signup')
  }
}
