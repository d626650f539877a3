/*
 * Shows a player's results for one range, with details that can be expanded and a reset. An effect
 * on player and range starts `refreshVisibleStats`, which waits for results still on their way,
 * reads the figures and, while expanded, their details, and then sets both signals. Expanding
 * reads details for the figures already shown; a reset deletes first and then runs the same
 * refresh. `latest` and `nextChance` hold the running request and the waiting retry, and both are
 * dropped when the component is destroyed.
 */
import { NgTemplateOutlet } from '@angular/common'
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
  ElementRef,
} from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import { IonIcon } from '@ionic/angular/ion-icon'
import { LoadingController } from '@ionic/angular/loading-controller'
import { NavController } from '@ionic/angular/nav-controller'
import { ToastController } from '@ionic/angular/toast-controller'
import { addIcons } from 'ionicons'
import {
  barChartOutline,
  chevronDownOutline,
  chevronUpOutline,
  informationCircleOutline,
  trashOutline,
} from 'ionicons/icons'
import { inPercent } from '../core/percent'
import type { RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'
import { Latest } from '../platform/latest'
import { escapeText } from '../platform/markup'
import { NextChance } from '../platform/network'
import { PageAlert } from '../platform/page-alert'
import { loadRangeTables } from '../ranges/range-tables'
import { OwnRanges } from '../services/own-ranges'
import { PlayerSession, type Player } from '../services/player-session'
import { PreflopStats } from '../services/preflop-stats'
import { Road } from '../services/road/road'
import { SimulatorStats } from '../services/simulator-stats'
import { accuracyColor, SPOTS } from '../training/accuracy-color'
import { DecisionFiguresComponent } from '../training/decision-figures.component'
import type { SimulatorTrainingMode } from '../training/simulator-options'
import { SIMULATOR_TRACKS } from '../training/simulator-tracks'
import { SpotStatsComponent, type CountedSpot } from '../training/spot-stats.component'
import { INFO } from './info-texts'
import { LevelBannerComponent } from './level-banner.component'
import { spotTitle } from './recommended-spot'
import { FOCUS_NAMES } from './setup'
import { readDetails, readStats, type Stats, type StatsDetails } from './stats'
import { StatsDetailsComponent } from './stats-details.component'

addIcons({ barChartOutline, chevronDownOutline, chevronUpOutline, informationCircleOutline, trashOutline })

/**
 * What the player's results with the chosen ranges say, and where practice pays most. It is made anew for every visit to
 * its screen, and what still loads then ends with it.
 */
@Component({
  selector: 'app-dashboard',
  imports: [
    DecisionFiguresComponent,
    IonButton,
    IonIcon,
    LevelBannerComponent,
    NgTemplateOutlet,
    SpotStatsComponent,
    StatsDetailsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './dashboard.component.html',
  styleUrl: './dashboard.component.css',
})
export class DashboardComponent {
  readonly range = input.required<RangeFamilyName>()
  readonly trainingMode = input.required<SimulatorTrainingMode>()
  readonly spotOpened = output<PreflopScenarioCategory>()
  /** The player wants to practise this spot. */
  readonly played = output<CountedSpot>()

  protected readonly session = inject(PlayerSession)
  private readonly ownRanges = inject(OwnRanges)
  private readonly road = inject(Road)
  private readonly sources = {
    preflopStats: inject(PreflopStats),
    simulatorStats: inject(SimulatorStats),
    // The tables have to be loaded before `ownRanges` is asked, so the lookup is chained behind
    // them, and a failed load rejects the whole call.
    tableOf: (range: RangeFamilyName) => loadRangeTables().then(() => this.ownRanges.tableOf(range)),
  }
  private readonly alert = inject(PageAlert)
  private readonly loadings = inject(LoadingController)
  private readonly toasts = inject(ToastController)
  private readonly navigation = inject(NavController)
  private readonly injector = inject(Injector)
  private readonly latest = new Latest()
  private readonly nextChance = new NextChance()

  /** None until they have loaded for the first time. Those of one player are none of another's business. */
  protected readonly stats = linkedSignal<Player | null, Stats | undefined>({
    // A change of player runs `computation` again and clears the figures at once. A change of
    // range doesn't: the old figures stay until the refresh has set new ones.
    source: () => this.session.player,
    computation: () => undefined,
  })
  protected readonly expanded = signal(false)
  protected readonly details = signal<StatsDetails | undefined>(undefined)
  /**
   * Asks for the ElementRef, because a template reference on a component would otherwise give its
   * instance, which has no `nativeElement` to scroll.
   */
  private readonly toggle = viewChild<unknown, ElementRef<HTMLElement>>('toggle', { read: ElementRef })

  protected readonly focus = computed(() => FOCUS_NAMES[this.trainingMode()])
  protected readonly game = computed(() => SIMULATOR_TRACKS[this.trainingMode()].game)

  protected readonly accuracyColor = accuracyColor
  protected readonly spotTitle = spotTitle
  protected readonly inPercent = inPercent
  protected readonly SPOTS = SPOTS

  constructor() {
    effect(() => {
      const [player, range] = [this.session.player, this.range()]
      // The refresh runs inside the effect up to its first await. `untracked` keeps signals that
      // are read on the way, be it in `road.arrived()`, from becoming dependencies that start it
      // again.
      if (player) untracked(() => void this.refreshVisibleStats(player, range))
    })
    inject(DestroyRef).onDestroy(() => {
      this.latest.drop()
      this.nextChance.drop()
    })
  }

  protected goAccount(): void {
    void this.navigation.navigateForward('account/signup')
  }

  protected async toggleDetails(): Promise<void> {
    // Flips before anything loads. If there are no figures yet the section just stays open, and
    // the running refresh, which looks at `expanded` after reading them, brings the details along.
    this.expanded.update(expanded => !expanded)
    const stats = this.stats()
    if (!this.expanded() || !stats) return
    const details = await this.readDetails(stats)
    // Compared by identity: a refresh or another player during the await leaves a different object
    // or undefined here, and details of the older figures must not be set beside it.
    if (stats !== this.stats()) return
    this.details.set(details)
    // False if the player has closed the section in the meantime, or if `readDetails` failed and
    // closed it itself. Then there is nothing to scroll to.
    if (!this.expanded()) return
    // Only with the details below it can it scroll to the top.
    const showFromTop = () => this.toggle()?.nativeElement.scrollIntoView({ behavior: 'smooth' })
    // After an await there is no injection context any more, so the injector has to be passed
    // along.
    afterNextRender(showFromTop, { injector: this.injector })
  }

  protected presentRecommendedSpotInfo(): void {
    void this.alert.show({ ...INFO.recommendedSpot, buttons: ['OK'] })
  }

  protected confirmResetAllStats(): void {
    // Read once, so that the range named in the question is the one that gets deleted, even if the
    // input changes while the alert is open.
    const range = this.range()
    void this.alert.show({
      header: 'Reset Stats',
      message: `This will delete all your stats for <strong>${escapeText(range)}</strong>. This cannot be undone.`,
      buttons: [
        { text: 'Cancel', role: 'cancel' },
        { text: 'Reset', role: 'destructive', handler: () => void this.resetAllStats(range) },
      ],
    })
  }

  private async resetAllStats(range: RangeFamilyName): Promise<void> {
    // Taken before the first await, so both deletions and the refresh concern the same player.
    const { player } = this.session
    const { preflopStats, simulatorStats } = this.sources
    const loading = await this.loadings.create({ message: 'Resetting stats...', spinner: 'crescent' })
    await loading.present()
    // Waits for both deletions even if one fails. With `Promise.all` a rejection would leave this
    // method early, without the refresh and with the loading overlay still open.
    const deletions = await Promise.allSettled([
      simulatorStats.resetSimulatorStats(player, range),
      preflopStats.resetPreflopStats(player, range),
    ])
    // With one failure of two, 1 < 2 holds: the figures are read again and the toast appears too.
    // With two failures 2 < 2 is false and only the toast follows.
    const failures = deletions.filter(({ status }) => status === 'rejected').length
    // Where nothing was deleted, the figures stay, also if they couldn't be read again now.
    if (failures < deletions.length) await this.refreshVisibleStats(player, this.range(), Promise.resolve())
    await loading.dismiss()
    if (failures === 0) return
    const toast = await this.toasts.create({
      message: 'Your stats could not be reset. Please check your connection and try again.',
      position: 'top',
      duration: 4500,
    })
    await toast.present()
  }

  /** After a session the figures wait until it has arrived; after a reset there is none to wait for. */
  private async refreshVisibleStats(
    player: Player | null,
    range: RangeFamilyName,
    arrived = this.road.arrived(),
  ): Promise<void> {
    // A retry that still waits was set up for an earlier call, and this one takes its place.
    this.nextChance.drop()
    const loaded = await this.latest.ask(async () => {
      await arrived
      const stats = await readStats(this.sources, player, range)
      return { stats, details: this.expanded() ? await this.readDetails(stats) : undefined }
    })
    // Without an answer both signals keep what they hold, and no retry is set up.
    if (!loaded) return
    // Both are set with no await in between, so new figures don't show beside details that were
    // read for the old ones.
    this.stats.set(loaded.stats)
    this.details.set(loaded.details)
    // Partial figures are shown as they are and read again at the next chance. If the answer is
    // partial once more, that call sets up the next wait.
    if (loaded.stats.isPartial) this.nextChance.wait(() => void this.refreshVisibleStats(player, range))
  }

  /** What can't be read closes again, and the next press tries anew. */
  private async readDetails(stats: Stats): Promise<StatsDetails | undefined> {
    try {
      // Awaited inside the `try`, since a bare return would let a rejection pass the `catch`.
      // Callers get undefined instead of an error, so a refresh can still set the figures.
      return await readDetails(this.sources, this.session.player, stats)
    } catch (error) {
      console.warn('[SimStats] Failed to load expanded stats:', error)
      this.expanded.set(false)
      return undefined
    }
  }
}
