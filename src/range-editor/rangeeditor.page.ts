import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal, type OnInit } from '@angular/core'
import { takeUntilDestroyed } from '@angular/core/rxjs-interop'
import { ActivatedRoute, Router, type ParamMap } from '@angular/router'
import { AlertController } from '@ionic/angular/alert-controller'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonHeader } from '@ionic/angular/ion-header'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonToolbar } from '@ionic/angular/ion-toolbar'
import { addIcons } from 'ionicons'
import { chevronBackOutline, informationCircleOutline, printOutline } from 'ionicons/icons'
import type { GameType, StackDepth } from '../core/range-families'
import type { PlayerCount, SeatName } from '../core/seats'
import { spotKey } from '../core/spots'
import { READING_CHARTS } from '../platform/website'
import { applyColorTheme, COLOR_THEMES, colorTheme, type ColorTheme } from '../ranges/color-theme'
import { chartOfSpot } from '../ranges/decision-chart'
import { RangeChartComponent } from '../ranges/range-chart.component'
import { RANGE_TYPE_INFO, RANGE_TYPE_TEXTS, type OpeningSize, type RangeType } from '../ranges/range-choice'
import { tableOfFamily } from '../ranges/range-tables'
import { AnalyticsService } from '../services/analytics.service'
import { addressOf, applyQueryParams } from './address'
import { chartContextTitle, chartPrimarySizeLabel } from './chart-header'
import { ChipRowComponent } from '../platform/chip-row.component'
import { PlayerSession } from '../services/player-session'
import { offersOf } from './offers'
import { scenarioRow, type Scenario } from './scenarios'
import { ViewedContext, type ContextControls } from './viewed-context'
import { ViewerSession } from './viewer-session'

const FORMAT_INFO = [
  'The cash game ranges are based on rake at 50 NL and 2.5 bb open size UTG - BTN.',
  'They are no copy of a full solution: at the edge of a range, a solver may prefer the next kicker.',
  '',
  'The MTT (Multi-Table Tournament) ranges are based on ChipEV and 0.125 bb ante.',
].join('<br>')

/** Marks a navigation that only writes down what the page already shows. */
const WRITTEN_BY_PAGE = Symbol('range viewer')

addIcons({ chevronBackOutline, informationCircleOutline, printOutline })

/** The built-in range tables, one decision at a time. What is shown stands in the address, to be shared as a link. */
@Component({
  selector: 'app-rangeeditor',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [ChipRowComponent, IonBackButton, IonContent, IonHeader, IonIcon, IonToolbar, RangeChartComponent],
  templateUrl: './rangeeditor.page.html',
  styleUrl: './rangeeditor.page.css',
})
export class RangeeditorPage implements OnInit, ContextControls {
  private readonly playerSession = inject(PlayerSession)
  protected readonly context = new ViewedContext()
  protected readonly offers = computed(() => offersOf(this.context, this.playerSession.player === null))
  protected readonly chartContextTitle = computed(() => chartContextTitle(this.context))
  protected readonly chartPrimarySizeLabel = computed(() => chartPrimarySizeLabel(this.context))
  protected readonly bets = computed(() => scenarioRow(this.context.scenario()).bets)
  protected readonly chart = computed(() => {
    const { yourPosition: hero, opponentPosition: opponent, selectedBuiltInRange } = this.context
    const spot = spotKey({ bets: this.bets(), hero: hero(), opponent: opponent() })
    return chartOfSpot(tableOfFamily(selectedBuiltInRange)!, spot)
  })
  /** In a gto-mode chart the folds of hands that got there have a grey of their own. */
  protected readonly gtoMode = computed(() => this.context.rangeType() === 'GTO' && this.bets() > 2)
  protected readonly theme = signal(colorTheme.read())
  protected readonly themes = COLOR_THEMES
  protected readonly rangeTypeTexts = RANGE_TYPE_TEXTS
  protected readonly readingCharts = READING_CHARTS

  private readonly router = inject(Router)
  private readonly route = inject(ActivatedRoute)
  private readonly alertController = inject(AlertController)
  private readonly destroyed = inject(DestroyRef)
  private readonly session = new ViewerSession(this.context, inject(AnalyticsService))
  private suppressUrlUpdate = false

  ngOnInit(): void {
    this.route.queryParamMap.pipe(takeUntilDestroyed(this.destroyed)).subscribe(query => this.addressChanged(query))
    if (this.route.snapshot.queryParamMap.keys.length === 0) this.showOtherDecision()
    this.session.trackOpened()
  }

  ionViewWillLeave(): void {
    this.session.trackToolSessionEnded()
  }

  changeFormat(format: GameType): void {
    this.context.changeFormat(format)
    this.showOtherTable()
  }

  changeRangeType(type: RangeType): void {
    this.context.changeRangeType(type)
    this.showOtherTable()
  }

  changePlayers(players: PlayerCount): void {
    this.context.changePlayers(players)
    this.showOtherTable()
  }

  changeStack(stack: StackDepth): void {
    this.context.changeStack(stack)
    this.showOtherTable()
  }

  changeOpeningSize(size: OpeningSize): void {
    this.context.changeOpeningSize(size)
    this.showOtherTable()
  }

  scenarioChanged(scenario: Scenario): void {
    this.context.scenarioChanged(scenario)
    this.showOtherDecision()
  }

  changeYourPosition(seat: SeatName): void {
    this.context.changeYourPosition(seat)
    this.showOtherDecision()
  }

  changeOpponentPosition(seat: SeatName): void {
    this.context.changeOpponentPosition(seat)
    this.showOtherDecision()
  }

  themeClicked(theme: ColorTheme): void {
    this.theme.set(theme)
    colorTheme.write(theme)
    applyColorTheme()
  }

  presentInfo(): Promise<void> {
    return this.inform(FORMAT_INFO)
  }

  presentInfoRangeType(): Promise<void> {
    return this.inform(RANGE_TYPE_INFO)
  }

  private async inform(message: string): Promise<void> {
    const alert = await this.alertController.create({ message, buttons: ['Ok'] })
    await alert.present()
  }

  private showOtherTable(): void {
    this.session.rotateToolSessionForCurrentView()
    this.showOtherDecision()
  }

  private showOtherDecision(): void {
    this.session.recordExploredContext()
    this.updateUrlFromState()
  }

  /** At the start, and when the player goes back or edits the address. */
  private addressChanged(query: ParamMap): void {
    const written = this.router.currentNavigation()?.extras.info === WRITTEN_BY_PAGE
    if (written || query.keys.length === 0) return
    this.suppressUrlUpdate = true
    try {
      applyQueryParams(name => query.get(name), this, this.context)
      this.session.recordExploredContext()
    } finally {
      this.suppressUrlUpdate = false
    }
  }

  private updateUrlFromState(): void {
    if (this.suppressUrlUpdate) return
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: addressOf(this.context),
      replaceUrl: true,
      info: WRITTEN_BY_PAGE,
    })
  }
}
