import { ChangeDetectionStrategy, Component, effect, inject, input, output, signal, untracked } from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { ModalController } from '@ionic/angular/modal-controller'
import { NavController } from '@ionic/angular/nav-controller'
import { addIcons } from 'ionicons'
import { chevronDownOutline, chevronForwardOutline } from 'ionicons/icons'
import type { RangeFamilyName } from '../core/range-families'
import type { SeatFilter } from '../core/seats'
import { getPlayerPosition, getVillainPosition, spotOfPair, type PreflopScenarioCategory } from '../core/spots'
import { deviceStorage } from '../platform/device-storage'
import { Latest } from '../platform/latest'
import { tableToPlay } from '../ranges/range-tables'
import { RangeView } from '../ranges/range-view'
import { PlayerSession } from '../services/player-session'
import { PreflopStats, type PreflopPositionSummary, type PreflopScenarioSummary } from '../services/preflop-stats'
import { AccuracyBarComponent } from './accuracy-bar.component'
import type { ChosenSpots } from './chosen-spots'

addIcons({ chevronDownOutline, chevronForwardOutline })

/** How the player answers by one family: for each kind of spot, and opened for each pair of seats in it. */
@Component({
  selector: 'app-preflop-statistics',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [AccuracyBarComponent, IonButton, IonIcon],
  templateUrl: './preflop-statistics.component.html',
  styleUrl: './preflop-statistics.component.css',
})
export class PreflopStatisticsComponent {
  readonly range = input.required<RangeFamilyName>()
  /** Another number reads the figures anew. */
  readonly visit = input.required<number>()
  /** "Play" beside a pair of seats. */
  readonly played = output<ChosenSpots>()

  protected readonly session = inject(PlayerSession)
  private readonly stats = inject(PreflopStats)
  private readonly navigation = inject(NavController)
  private readonly rangeView = new RangeView(inject(ModalController))

  protected readonly categories = signal<readonly PreflopScenarioSummary[] | undefined>(undefined)
  protected readonly expandedCard = signal<PreflopScenarioCategory | undefined>(undefined)
  protected readonly positions = signal<readonly PreflopPositionSummary[]>([])
  /** A guest who has played before is told what an account would give him. */
  protected readonly hasPlayed = deviceStorage.get('preflopTourShown') === 'yes'
  private readonly newestCategories = new Latest()
  private readonly newestPositions = new Latest()

  constructor() {
    effect(() => {
      const range = this.range()
      this.visit()
      untracked(() => void this.readAggregatedPreflopMistakes(range))
    })
  }

  private async readAggregatedPreflopMistakes(range: RangeFamilyName): Promise<void> {
    this.expandedCard.set(undefined)
    const { player } = this.session
    const rows = await this.newestCategories.ask(() => this.stats.getAggregatedPreflopStats(player, range))
    if (rows) this.categories.set(rows)
  }

  async toggleCard(category: PreflopScenarioCategory): Promise<void> {
    this.expandedCard.update(open => (open === category ? undefined : category))
    this.positions.set([])
    if (!this.expandedCard()) return
    const { player } = this.session
    const rows = await this.newestPositions.ask(() => this.stats.getDetailedStats(player, this.range(), category))
    if (rows) this.positions.set(rows)
  }

  viewRange(category: PreflopScenarioCategory, positionPair: string): void {
    const range = this.range()
    const scenarioText = spotOfPair(category, positionPair)!
    void this.rangeView.show({ scenarioText, range, rangeTable: tableToPlay(range) })
  }

  playPosition(action: PreflopScenarioCategory, positionPair: string): void {
    this.played.emit({
      action,
      yourPosition: getPlayerPosition(positionPair) as SeatFilter,
      opponentPosition: (getVillainPosition(positionPair) ?? 'Any') as SeatFilter,
    })
  }

  goAccount(): void {
    void this.navigation.navigateForward('/account/signup')
  }
}
