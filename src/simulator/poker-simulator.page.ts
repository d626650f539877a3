import { Location } from '@angular/common'
import { ChangeDetectionStrategy, Component, inject, signal, type OnDestroy, type OnInit } from '@angular/core'
import { ActivatedRoute } from '@angular/router'
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonSpinner } from '@ionic/angular/ion-spinner'
import { NavController } from '@ionic/angular/nav-controller'
import { addIcons } from 'ionicons'
import { alertCircleOutline, refreshOutline } from 'ionicons/icons'
import { MistakeReviewComponent } from '../hands/mistake-review.component'
import { RangeView } from '../ranges/range-view'
import { AnalyticsService } from '../services/analytics.service'
import { OwnRanges } from '../services/own-ranges'
import { PreflopStats } from '../services/preflop-stats'
import { Reports } from '../services/reports'
import { Road } from '../services/road/road'
import { SimulatorStats } from '../services/simulator-stats'
import { GameplanSheetsComponent } from '../strategy/panels/gameplan-sheets.component'
import { PokerTableComponent } from '../table/poker-table.component'
import { AnswerKeys } from '../training/answer-keys'
import { GameFooterComponent } from '../training/game-footer.component'
import { GameHeaderComponent } from '../training/game-header.component'
import { GameOverCardComponent } from '../training/game-over-card.component'
import { gameSurroundings } from '../training/game-surroundings'
import { LevelCardComponent } from '../training/level-card.component'
import { GuidedBadgeComponent } from './guided-badge.component'
import { Simulator, type SimulatorSurroundings } from './simulator'
import { SummaryComponent } from './summary.component'
import { loadTroubleSpots } from './trouble-spots'

addIcons({ alertCircleOutline, refreshOutline })

/** For a field of the page: it injects. */
function simulatorSurroundings(): SimulatorSurroundings {
  const game = gameSurroundings()
  const preflopStats = inject(PreflopStats)
  const simulatorStats = inject(SimulatorStats)
  return {
    ...game,
    rangeView: new RangeView(),
    analytics: inject(AnalyticsService),
    reports: inject(Reports),
    ownRanges: inject(OwnRanges),
    preflopStats,
    road: inject(Road),
    loadTroubleSpots: range => loadTroubleSpots(preflopStats, simulatorStats, game.session.player, range),
  }
}

@Component({
  selector: 'app-poker-simulator',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    GameFooterComponent,
    GameHeaderComponent,
    GameOverCardComponent,
    GameplanSheetsComponent,
    GuidedBadgeComponent,
    IonButton,
    IonContent,
    IonIcon,
    IonSpinner,
    LevelCardComponent,
    MistakeReviewComponent,
    PokerTableComponent,
    SummaryComponent,
  ],
  host: { '(document:keydown)': 'handleKeyPress($event)', '(document:keyup)': 'handleKeyPress($event)' },
  templateUrl: './poker-simulator.page.html',
  styleUrl: './poker-simulator.page.css',
})
export class PokerSimulatorPage implements OnInit, OnDestroy, ViewWillEnter, ViewWillLeave {
  private readonly route = inject(ActivatedRoute)
  private readonly location = inject(Location)
  private readonly navigation = inject(NavController)
  private readonly surroundings = simulatorSurroundings()
  private readonly opened = signal(this.createSimulator())
  private startedAt = this.lastStart
  private readonly keys = new AnswerKeys()

  get simulator(): Simulator {
    return this.opened()
  }

  private createSimulator(): Simulator {
    const { queryParamMap } = this.route.snapshot
    return new Simulator(this.surroundings, name => queryParamMap.get(name))
  }

  /** When the player pressed Start in the settings. Who comes by link never did. */
  private get lastStart(): number | undefined {
    return (this.location.getState() as { startedAt?: number } | null)?.startedAt
  }

  ngOnInit(): void {
    void this.simulator.start()
  }

  ionViewWillEnter(): void {
    this.startAnew()
    this.simulator.enter()
  }

  /** A simulator that still waits behind other screens is shown again when the settings start one. A new game is meant. */
  private startAnew(): void {
    const { lastStart } = this
    if (lastStart === undefined || lastStart === this.startedAt) return
    this.startedAt = lastStart
    this.simulator.close()
    this.opened.set(this.createSimulator())
    void this.simulator.start()
  }

  ionViewWillLeave(): void {
    this.simulator.leave()
  }

  ngOnDestroy(): void {
    this.simulator.close()
  }

  onBackButtonClick(): void {
    if (!this.simulator.end()) this.goSettings()
  }

  goSettings(): void {
    void this.navigation.navigateBack('/poker-simulator-settings')
  }

  goToTutorials(): void {
    this.simulator.visitor.dismissBeginnerToast()
    void this.navigation.navigateForward('/tutorials')
  }

  handleKeyPress(event: KeyboardEvent): void {
    this.keys.press(event, this.simulator.keyActions)
  }
}
