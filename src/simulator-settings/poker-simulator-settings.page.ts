/*
 * Lets the player choose what to train, keeps the choices in one SimulatorSetup and opens the
 * trainer that fits them. The setup loads the stored settings and hands its own corrections back,
 * which are queued as toasts until the page is left. Both ways into a trainer, play() and
 * playScenario(), end in launch(), which stores the settings, logs them and navigates. Ionic can
 * keep the page in its stack and enter it again without creating it anew, so the work of each
 * visit sits in the view hooks and not in ngOnInit.
 */
import { NgTemplateOutlet } from '@angular/common'
import {
  ChangeDetectionStrategy,
  ChangeDetectorRef,
  Component,
  inject,
  signal,
  viewChild,
  type OnInit,
} from '@angular/core'
import { ActivatedRoute, type NavigationExtras } from '@angular/router'
import type { ViewDidLeave, ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonAccordion } from '@ionic/angular/ion-accordion'
import { IonAccordionGroup } from '@ionic/angular/ion-accordion-group'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonItem } from '@ionic/angular/ion-item'
import { IonSelect } from '@ionic/angular/ion-select'
import { IonSelectOption } from '@ionic/angular/ion-select-option'
import { NavController } from '@ionic/angular/nav-controller'
import { ToastController } from '@ionic/angular/toast-controller'
import { addIcons } from 'ionicons'
import {
  chevronBackOutline,
  chevronDownOutline,
  chevronUpOutline,
  informationCircleOutline,
  mapOutline,
} from 'ionicons/icons'
import { getPlayerPosition, getVillainPosition, type PreflopScenarioCategory } from '../core/spots'
import type { Properties } from '../platform/event-reports'
import { movesLess } from '../platform/motion'
import { PageAlert } from '../platform/page-alert'
import { painted } from '../platform/painted'
import { SegmentComponent } from '../platform/segment.component'
import { RANGE_TYPE_TEXTS } from '../ranges/range-choice'
import { AnalyticsService } from '../services/analytics.service'
import { toSnakeCase } from '../services/event-properties'
import { OwnRanges } from '../services/own-ranges'
import { GameplanSheets } from '../strategy/panels/gameplan-sheets'
import { GameplanSheetsComponent } from '../strategy/panels/gameplan-sheets.component'
import { SeatChipsComponent } from '../table/seat-chips.component'
import { trainingModeOptions } from '../training/simulator-options'
import { SpeedSliderComponent } from '../training/speed-slider.component'
import type { CountedSpot } from '../training/spot-stats.component'
import { AdjustmentToasts } from './adjustment-toasts'
import { GAME, MODE, TRAINING, type Choice } from './choices'
import { DashboardComponent } from './dashboard.component'
import { INFO, NO_CUSTOM_RANGES, type InfoTopic } from './info-texts'
import { settingsProperties } from './launch-properties'
import { getActionShortLabel, SimulatorSetup } from './setup'
import { SteadyBelowDirective } from './steady-below.directive'

// An ion-icon finds its picture by name, so an icon has to be registered here before the template
// can name it.
addIcons({
  chevronBackOutline,
  chevronDownOutline,
  chevronUpOutline,
  informationCircleOutline,
  mapOutline,
})

/** The simulator's home: what to train, on which table, with which ranges. */
@Component({
  selector: 'app-poker-simulator-settings',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    DashboardComponent,
    GameplanSheetsComponent,
    IonAccordion,
    IonAccordionGroup,
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonSelect,
    IonSelectOption,
    NgTemplateOutlet,
    SeatChipsComponent,
    SegmentComponent,
    SpeedSliderComponent,
    SteadyBelowDirective,
  ],
  templateUrl: './poker-simulator-settings.page.html',
  styleUrl: './poker-simulator-settings.page.css',
})
export class PokerSimulatorSettingsPage implements OnInit, ViewWillEnter, ViewWillLeave, ViewDidLeave {
  private readonly analytics = inject(AnalyticsService)
  private readonly navCtrl = inject(NavController)
  private readonly alert = inject(PageAlert)
  private readonly route = inject(ActivatedRoute)
  private readonly screen = inject(ChangeDetectorRef)
  private readonly content = viewChild.required(IonContent)
  private readonly toasts = new AdjustmentToasts(inject(ToastController))

  /**
   * The setup gets the names of the player's own ranges as a function, not as a list, so it can
   * ask again once they are known.
   */
  readonly setup = new SimulatorSetup(adjustment => this.toasts.queue(adjustment), inject(OwnRanges).names)
  /**
   * Templates reach only members of the class, so these imported constants are repeated as fields.
   */
  readonly modeChoice = MODE
  readonly gameChoices = GAME
  readonly trainingChoices = TRAINING
  readonly getActionShortLabel = getActionShortLabel
  readonly customizeExpanded = signal(false)
  readonly gameplan = new GameplanSheets()
  /** The dashboard is made anew for every visit. */
  protected readonly isOpen = signal(false)
  /** The simulator may take a moment to load, and an impatient second tap is no second launch. */
  private isStarting = false

  ngOnInit(): void {
    this.setup.loadSimulatorSettings()
    // Searching the known modes turns any string from the address into a valid one or undefined,
    // so an unknown or absent mode changes nothing. This has to follow the loading, or the stored
    // training mode would replace the one asked for.
    const focus = trainingModeOptions.find(mode => mode === this.route.snapshot.queryParamMap.get('mode'))
    if (focus) this.setup.setTrainingMode(focus)
  }

  ionViewWillEnter(): void {
    this.customizeExpanded.set(false)
    // It was left further down, where the settings lay that are folded now.
    void this.content().scrollToTop()
    // Settings may have been stored elsewhere since the last visit, and ngOnInit does not run
    // again for a page kept in the stack.
    this.setup.loadSimulatorSettings()
    this.isOpen.set(true)
  }

  ionViewWillLeave(): void {
    this.toasts.end()
  }

  /**
   * The dashboard goes only now, after the transition, so it does not vanish while the page is
   * still moving out.
   */
  ionViewDidLeave(): void {
    this.isOpen.set(false)
    // Nothing else draws a screen that is out of sight.
    this.screen.detectChanges()
  }

  /** Of the built-in ranges. */
  get rangeDescription(): string | undefined {
    const { preflopGameplan } = this.setup.chosen()
    return preflopGameplan === 'Custom' ? undefined : RANGE_TYPE_TEXTS[preflopGameplan]
  }

  titleOf(topic: InfoTopic): string {
    return INFO[topic].header
  }

  /**
   * The cast to never switches off type checking, as the template passes plain values. The caller
   * must pair each value with the choice it belongs to.
   */
  choose(choice: Choice, value: unknown): void {
    choice.choose(this.setup, value as never)
  }

  showInfoAlert(topic: InfoTopic): void {
    void this.alert.show({ ...INFO[topic], buttons: ['OK'] })
  }

  /** Filters that have just opened may lie under the main button. */
  async bringIntoSight({ target }: Event): Promise<void> {
    // The position is right only once the opened filters have been drawn. With 'nearest' nothing
    // moves if they are in full view already. The semicolon that starts the next line is needed:
    // without it the bracket would be read as a call on the result of painted().
    await painted()
    ;(target as HTMLElement).scrollIntoView({ block: 'nearest', behavior: movesLess() ? 'auto' : 'smooth' })
  }

  openGameplanOverview(): void {
    this.gameplan.showOverview()
    this.analytics.logEvent('simulator_gameplan_opened', {
      ...settingsProperties(this.setup),
      source_surface: 'settings',
      view_type: 'overview',
    })
  }

  goBack(): void {
    void this.navCtrl.navigateBack('/lobby')
  }

  play(): void {
    // Only a list known to be empty stops the start. While the names are still undefined the
    // comparison fails and the launch goes ahead.
    if (this.setup.chosen().preflopGameplan === 'Custom' && this.setup.userCustomRanges()?.length === 0) {
      void this.showNoCustomRangeAlert()
    } else if (this.setup.chosen().simulatorMode === 'assess-strength') {
      // The range travels in the navigation state and the mode in the query, so only the mode
      // shows in the address.
      const extras = { queryParams: { mode: 'equity' }, state: { range: this.setup.range } }
      this.launch({ launch_source: 'settings', launch_target: 'postflop_trainer' }, '/postflop-trainer', extras)
    } else {
      this.launch({ launch_source: 'settings', launch_target: 'poker_simulator' }, '/poker-simulator')
    }
  }

  private async showNoCustomRangeAlert(): Promise<void> {
    await this.alert.show({ ...NO_CUSTOM_RANGES, buttons: ['OK'] })
  }

  /** Starts on one spot before the flop, whatever else is chosen. */
  playScenario({ scenario, positionPair }: CountedSpot): void {
    // A pair such as "BTN vs CO" gives both seats. An unopened pot has one seat only, so the
    // villain is undefined: the event then says "Any", and the query leaves spotVillainPos out.
    const [hero, villain] = [getPlayerPosition(positionPair), getVillainPosition(positionPair)]
    // Comes before launch(), which stores and logs the settings as they stand at that moment.
    this.setup.prepareSpot([hero, villain])
    this.launch(
      {
        launch_source: 'spot_library',
        launch_target: 'poker_simulator',
        spot_action: toSnakeCase(scenario),
        hero_position_filter: toSnakeCase(hero),
        villain_position_filter: toSnakeCase(villain ?? 'Any'),
      },
      '/poker-simulator',
      { queryParams: { spotAction: scenario, spotHeroPos: hero, ...(villain && { spotVillainPos: villain }) } },
    )
  }

  trackStatDetailOpened(scenario: PreflopScenarioCategory): void {
    this.analytics.logEvent('simulator_stat_detail_opened', {
      ...settingsProperties(this.setup),
      source_surface: 'settings',
      stat_scenario: toSnakeCase(scenario),
    })
  }

  private launch(how: Properties, path: string, extras?: NavigationExtras): void {
    if (this.isStarting) return
    this.isStarting = true
    this.setup.persistSettings()
    // The launch's own properties are spread last, so they win over settings of the same name.
    this.analytics.logEvent('trainer_launch_requested', { ...settingsProperties(this.setup), ...how })
    // The start time is added to the caller's state, not put in its place; otherwise the range
    // that play() hands to the postflop trainer would be lost.
    const state = { ...extras?.state, startedAt: Date.now() }
    // finally also runs when the navigation fails, so the button works again either way.
    void this.navCtrl.navigateForward(path, { ...extras, state }).finally(() => (this.isStarting = false))
  }
}
