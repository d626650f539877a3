import { ChangeDetectionStrategy, Component, effect, inject, input, output, signal, untracked } from '@angular/core'
import { IonIcon } from '@ionic/angular/ion-icon'
import { addIcons } from 'ionicons'
import { chevronDownOutline, chevronForwardOutline } from 'ionicons/icons'
import type { RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'
import { Latest } from '../platform/latest'
import { StaysInSightDirective } from '../platform/stays-in-sight.directive'
import { PlayerSession } from '../services/player-session'
import { PreflopStats, type PreflopPositionSummary, type PreflopScenarioSummary } from '../services/preflop-stats'
import { AccuracyBarComponent } from './accuracy-bar.component'
import type { AccuracyScale } from './accuracy-color'

addIcons({ chevronDownOutline, chevronForwardOutline })

/** The seats of a spot before the flop, as a player's answers are counted. */
export interface CountedSpot {
  scenario: PreflopScenarioCategory
  positionPair: string
}

/** How a player answers before the flop, the weakest spots first. One at a time opens to its seats. */
@Component({
  selector: 'app-spot-stats',
  imports: [AccuracyBarComponent, IonIcon, StaysInSightDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './spot-stats.component.html',
  styleUrl: './spot-stats.component.css',
})
export class SpotStatsComponent {
  readonly rows = input.required<readonly PreflopScenarioSummary[]>()
  /** The ranges that the answers were given with. */
  readonly range = input.required<RangeFamilyName>()
  readonly scale = input.required<AccuracyScale>()
  /** Whether the chart of a spot can be asked for. */
  readonly viewable = input(false)
  readonly opened = output<PreflopScenarioCategory>()
  readonly viewed = output<CountedSpot>()
  readonly played = output<CountedSpot>()

  protected readonly open = signal<PreflopScenarioCategory | undefined>(undefined)
  /** Null when they could not be loaded. */
  protected readonly seats = signal<readonly PreflopPositionSummary[] | null>([])

  private readonly preflopStats = inject(PreflopStats)
  private readonly session = inject(PlayerSession)
  private readonly latest = new Latest()

  constructor() {
    // New counts of a spot are also new counts of its seats.
    effect(() => {
      this.rows()
      const [scenario, range] = [this.open(), this.range()]
      untracked(() => void this.loadSeats(range, scenario))
    })
  }

  protected toggle(scenario: PreflopScenarioCategory): void {
    const opens = this.open() !== scenario
    this.open.set(opens ? scenario : undefined)
    if (opens) this.opened.emit(scenario)
  }

  /** In percent. The more hands, the wider: the figure of a few is worth less. */
  protected barWidth({ totalHands }: PreflopPositionSummary): number {
    const most = Math.max(...this.seats()!.map(seat => seat.totalHands))
    return Math.round((totalHands / most) * 75 + 25)
  }

  private async loadSeats(range: RangeFamilyName, scenario?: PreflopScenarioCategory): Promise<void> {
    this.seats.set([])
    try {
      const seats = await this.latest.ask(async () =>
        scenario ? this.preflopStats.getDetailedStats(this.session.player, range, scenario) : [],
      )
      if (seats) this.seats.set(seats)
    } catch (error) {
      console.warn('[SpotStats] The seats could not be read:', error)
      this.seats.set(null)
    }
  }
}
