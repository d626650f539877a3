import { NgTemplateOutlet } from '@angular/common'
import { ChangeDetectionStrategy, Component, computed, inject, signal, type OnInit } from '@angular/core'
import { ActivatedRoute, type ParamMap } from '@angular/router'
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonHeader } from '@ionic/angular/ion-header'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonSpinner } from '@ionic/angular/ion-spinner'
import { IonToolbar } from '@ionic/angular/ion-toolbar'
import { LoadingController } from '@ionic/angular/loading-controller'
import { NavController } from '@ionic/angular/nav-controller'
import { ToastController } from '@ionic/angular/toast-controller'
import { addIcons } from 'ionicons'
import {
  chevronBackOutline,
  chevronDownOutline,
  chevronUpOutline,
  informationCircleOutline,
  printOutline,
} from 'ionicons/icons'
import { cardPicture } from '../core/cards'
import type { GameType, RangeType, StackDepth } from '../core/range-families'
import type { PlayerCount, SeatName } from '../core/seats'
import { mediaQuery } from '../platform/media-query'
import type { Option } from '../platform/options'
import { PageAddress } from '../platform/page-address'
import { PageAlert } from '../platform/page-alert'
import { SegmentComponent } from '../platform/segment.component'
import { READING_CHARTS } from '../platform/website'
import { applyColorTheme, COLOR_THEMES, colorTheme, type ColorTheme } from '../ranges/color-theme'
import { chartOfSpot, DecisionChart } from '../ranges/decision-chart'
import { RangeChartComponent } from '../ranges/range-chart.component'
import { NO_FULL_SOLUTION, RANGE_TYPE_INFO, RANGE_TYPE_TEXTS, type OpeningSize } from '../ranges/range-choice'
import { tableOfFamily } from '../ranges/range-tables'
import { AnalyticsService } from '../services/analytics.service'
import { OwnRanges } from '../services/own-ranges'
import { PlayerSession } from '../services/player-session'
import { addressOf, changesOf } from './address'
import { chartContextTitle, chartPrimarySizeLabel } from './chart-header'
import { ChipRowComponent } from './chip-row.component'
import { EditDockComponent } from './edit-dock.component'
import { offersOf } from './offers'
import { Overlays } from './overlays'
import { scenarioRow, type Scenario } from './scenarios'
import { ViewedContext, type Segment } from './viewed-context'
import { ViewerSession } from './viewer-session'
import { YourRanges } from './your-ranges'

const FORMAT_INFO = [
  'The cash game ranges are based on rake at 50 NL and 2.5 bb open size UTG - BTN.',
  NO_FULL_SOLUTION,
  '',
  'The MTT (Multi-Table Tournament) ranges are based on ChipEV and 0.125 bb ante.',
].join('<br>')

const SEGMENTS: readonly Option<Segment>[] = [
  { value: 'tavrun', label: 'Built-in' },
  { value: 'custom', label: 'Your Ranges' },
]

/** Held upright, with no room for all the choices over the whole chart. Large text needs more of it. */
const SHORT_SCREEN = '(orientation: portrait) and (max-height: 75em)'
/** Not even for the format and the range type. From 600 px of width on, chart and choices are larger. */
const LOW_SCREEN =
  '(orientation: portrait) and (max-height: 45em), (orientation: portrait) and (min-width: 600px) and (max-height: 63.5em)'

addIcons({ chevronBackOutline, chevronDownOutline, chevronUpOutline, informationCircleOutline, printOutline })

/**
 * Range tables, one decision at a time. Which of the built-in ones is shown stands in the address, to be shared as a
 * link. The player's own can be changed.
 */
@Component({
  selector: 'app-rangeeditor',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    ChipRowComponent,
    EditDockComponent,
    IonBackButton,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    IonSpinner,
    IonToolbar,
    NgTemplateOutlet,
    RangeChartComponent,
    SegmentComponent,
  ],
  host: { '(document:visibilitychange)': 'yourRanges.renewRange()', '(window:focus)': 'yourRanges.renewRange()' },
  templateUrl: './rangeeditor.page.html',
  styleUrl: './rangeeditor.page.css',
})
export class RangeeditorPage implements OnInit, ViewWillEnter, ViewWillLeave {
  private readonly address = new PageAddress()
  private readonly route = inject(ActivatedRoute)
  private readonly navigation = inject(NavController)
  protected readonly playerSession = inject(PlayerSession)

  protected readonly context = signal(new ViewedContext())
  protected readonly offers = computed(() => offersOf(this.context(), this.playerSession.player === null))
  protected readonly bets = computed(() => scenarioRow(this.context().scenario).bets)
  protected readonly chartContextTitle = computed(() => chartContextTitle(this.context()))
  protected readonly chartPrimarySizeLabel = computed(() => chartPrimarySizeLabel(this.context()))
  /** On a short screen the line over the chart tells what else was chosen, and opens these choices with a tap. */
  protected readonly isShort = mediaQuery(SHORT_SCREEN)
  protected readonly isLow = mediaQuery(LOW_SCREEN)
  protected readonly isUnfolded = signal(false)
  /** In a gto-mode chart the folds of hands that got there have a grey of their own. */
  protected readonly gtoMode = computed(() => {
    const { isOwn, rangeType } = this.context()
    return (isOwn || rangeType === 'GTO') && this.bets() > 2
  })
  protected readonly theme = signal(colorTheme.read())
  protected readonly segments = SEGMENTS
  protected readonly themes = COLOR_THEMES
  protected readonly rangeTypeTexts = RANGE_TYPE_TEXTS
  protected readonly readingCharts = READING_CHARTS
  protected readonly emptyPlace = cardPicture('noCard')

  private readonly session = new ViewerSession(this.context, inject(AnalyticsService))
  private readonly overlays = new Overlays(inject(PageAlert), inject(LoadingController), inject(ToastController))
  protected readonly yourRanges = new YourRanges(
    this.context,
    change => this.show(change),
    inject(OwnRanges),
    this.playerSession,
    this.overlays,
    this.session,
  )
  protected readonly chart = computed(() => {
    const { isOwn, selectedBuiltInRange, spot } = this.context()
    if (isOwn) return this.yourRanges.edited()?.chartOf(spot) ?? new DecisionChart()
    return chartOfSpot(tableOfFamily(selectedBuiltInRange)!, spot)
  })

  ngOnInit(): void {
    this.address.follow(query => this.applyQueryParams(query))
    if (this.route.snapshot.queryParamMap.keys.length === 0) this.show(context => context.segmentChanged('tavrun'))
    this.session.trackOpened()
  }

  ionViewWillEnter(): void {
    this.overlays.enter()
  }

  ionViewWillLeave(): void {
    this.overlays.leave()
    this.session.trackToolSessionEnded()
  }

  segmentChanged(segment: Segment): void {
    this.yourRanges.chosenAction.set(segment === 'custom' ? 'raise' : undefined)
    this.show(context => context.segmentChanged(segment), false)
  }

  rangeChange(name: string): void {
    this.show(context => context.rangeChange(name))
  }

  changeFormat(format: GameType): void {
    this.show(context => context.changeFormat(format))
  }

  changeRangeType(type: RangeType): void {
    this.show(context => context.changeRangeType(type))
  }

  changePlayers(players: PlayerCount): void {
    this.show(context => context.changePlayers(players))
  }

  changeStack(stack: StackDepth): void {
    this.show(context => context.changeStack(stack))
  }

  changeOpeningSize(size: OpeningSize): void {
    this.show(context => context.changeOpeningSize(size))
  }

  scenarioChanged(scenario: Scenario): void {
    this.show(context => context.scenarioChanged(scenario))
  }

  changeYourPosition(seat: SeatName): void {
    this.show(context => context.changeYourPosition(seat))
  }

  changeOpponentPosition(seat: SeatName): void {
    this.show(context => context.changeOpponentPosition(seat))
  }

  themeClicked(theme: ColorTheme): void {
    this.theme.set(theme)
    colorTheme.write(theme)
    applyColorTheme()
  }

  presentInfo(): void {
    this.overlays.inform(FORMAT_INFO)
  }

  presentInfoRangeType(): void {
    this.overlays.inform(RANGE_TYPE_INFO)
  }

  goCreateAccount(): void {
    void this.navigation.navigateForward('/account/signup')
  }

  private show(change: (context: ViewedContext) => ViewedContext, writesAddress = true): void {
    const changed = change(this.context())
    if (changed === this.context()) return
    this.context.set(changed)
    this.overlays.closeQuestion()
    this.session.rotateToolSessionForCurrentView()
    this.session.recordExploredContext()
    if (writesAddress && !changed.isOwn) this.address.write(addressOf(changed))
  }

  private applyQueryParams(query: ParamMap): void {
    if (query.keys.length === 0) return
    for (const change of changesOf(name => query.get(name))) this.show(change, false)
  }
}
