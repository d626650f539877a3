import { NgTemplateOutlet } from '@angular/common'
import { Component, inject, type OnInit } from '@angular/core'
import { ActivatedRoute } from '@angular/router'
import { AlertController } from '@ionic/angular/alert-controller'
import { IonAccordion } from '@ionic/angular/ion-accordion'
import { IonAccordionGroup } from '@ionic/angular/ion-accordion-group'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonIcon } from '@ionic/angular/ion-icon'
import { IonItem } from '@ionic/angular/ion-item'
import { IonModal } from '@ionic/angular/ion-modal'
import { IonRange } from '@ionic/angular/ion-range'
import { IonSegment } from '@ionic/angular/ion-segment'
import { IonSegmentButton } from '@ionic/angular/ion-segment-button'
import { NavController } from '@ionic/angular/nav-controller'
import { ToastController } from '@ionic/angular/toast-controller'
import { addIcons } from 'ionicons'
import {
  chevronBackOutline,
  chevronDownOutline,
  chevronUpOutline,
  informationCircleOutline,
  mapOutline,
  speedometerOutline,
} from 'ionicons/icons'
import { GameService, type RngMode } from '../core/game.service'
import type { StackDepth } from '../core/range-families'
import type { PlayerCount } from '../core/seats'
import { OPENING_SIZES, RANGE_TYPE_TEXTS, type OpeningSize, type RangeType } from '../ranges/range-choice'
import { AnalyticsService } from '../services/analytics.service'
import { TrainerAnalyticsService } from '../services/trainer-analytics.service'
import { GameplanoverviewComponent } from '../strategy/panels/gameplanoverview.component'
import {
  rngOptions,
  tableSizeOptions,
  trainingModeOptions,
  type SimulatorTrainingMode,
} from '../training/simulator-options'
import { AdjustmentToasts } from './adjustment-toasts'
import { INFO, type InfoTopic } from './info-texts'
import { isStandalonePostflopMode } from './filter-profiles'
import { settingsProperties } from './launch-properties'
import { SeatChipsComponent } from './seat-chips.component'
import { getActionShortLabel, SimulatorSetup } from './setup'

addIcons({
  chevronBackOutline,
  chevronDownOutline,
  chevronUpOutline,
  informationCircleOutline,
  mapOutline,
  speedometerOutline,
})

interface Option {
  value: string | number
  label: string
}

/** A setting that is one choice from a few. */
interface Choice {
  topic: InfoTopic
  options(setup: SimulatorSetup): readonly Option[]
  value(setup: SimulatorSetup): string | number
  choose(setup: SimulatorSetup, value: never): void
  shown?(setup: SimulatorSetup): boolean
}

const labelled = (values: readonly (string | number)[]): Option[] =>
  values.map(value => ({ value, label: String(value) }))

const MODE: Choice = {
  topic: 'mode',
  options: ({ allowPlayMode }) => [
    { value: 'practice', label: 'Practice' },
    ...(allowPlayMode ? [{ value: 'play', label: 'Play' }] : []),
  ],
  value: setup => setup.mode,
  choose: (setup, mode: SimulatorSetup['mode']) => setup.setMode(mode),
}

const GAME: readonly Choice[] = [
  {
    topic: 'focusArea',
    options: () => [
      { value: 'full-hand', label: 'Full hand' },
      { value: 'preflop', label: 'Preflop' },
      { value: 'flop', label: 'Flop' },
      { value: 'postflop', label: 'Postflop' },
    ],
    value: setup => setup.trainingMode,
    choose: (setup, trainingMode: SimulatorTrainingMode) => setup.setTrainingMode(trainingMode),
  },
  {
    topic: 'gameType',
    options: () => [
      { value: 'cash', label: 'Cash' },
      { value: 'mtt', label: 'MTT' },
    ],
    value: setup => setup.gameType,
    choose: (setup, gameType: SimulatorSetup['gameType']) => setup.choose({ gameType }),
  },
  {
    topic: 'players',
    options: () => labelled(tableSizeOptions),
    value: setup => setup.tableSize,
    choose: (setup, players: PlayerCount) => setup.setTableSize(players),
  },
  {
    topic: 'rangeType',
    options: setup => labelled(setup.preflopGameplanOptions),
    value: setup => setup.preflopGameplan,
    choose: (setup, preflopGameplan: RangeType) => setup.choose({ preflopGameplan }),
  },
  {
    topic: 'stack',
    options: setup => labelled(setup.stackOptions),
    value: setup => setup.stackSize,
    choose: (setup, stackSize: StackDepth) => setup.choose({ stackSize }),
  },
  {
    topic: 'openingSize',
    options: () => labelled(OPENING_SIZES),
    value: setup => setup.openingSize,
    choose: (setup, openingSize: OpeningSize) => setup.choose({ openingSize }),
    shown: setup => setup.hasOpeningSizes,
  },
]

const TRAINING: readonly Choice[] = [
  {
    topic: 'trainerMode',
    options: () => [{ value: 'simulated-play', label: 'Simulated Play' }],
    value: () => 'simulated-play',
    choose: () => undefined,
    shown: setup => isStandalonePostflopMode(setup.trainingMode),
  },
  {
    topic: 'rng',
    options: () => labelled(rngOptions),
    value: setup => setup.rng,
    choose: (setup, rng: RngMode) => setup.choose({ rng }),
    shown: setup => setup.showRngSetting,
  },
]

/** The simulator's home: what to train, on which table, with which ranges. */
@Component({
  selector: 'app-poker-simulator-settings',
  imports: [
    GameplanoverviewComponent,
    IonAccordion,
    IonAccordionGroup,
    IonButton,
    IonContent,
    IonIcon,
    IonItem,
    IonModal,
    IonRange,
    IonSegment,
    IonSegmentButton,
    NgTemplateOutlet,
    SeatChipsComponent,
  ],
  templateUrl: './poker-simulator-settings.page.html',
  styleUrl: './poker-simulator-settings.page.css',
})
export class PokerSimulatorSettingsPage implements OnInit {
  private readonly gameService = inject(GameService)
  private readonly analytics = inject(AnalyticsService)
  private readonly trainerAnalytics = inject(TrainerAnalyticsService)
  private readonly navCtrl = inject(NavController)
  private readonly alertController = inject(AlertController)
  private readonly route = inject(ActivatedRoute)
  private readonly toasts = new AdjustmentToasts(inject(ToastController))

  readonly setup = new SimulatorSetup(this.gameService, (title, message) => this.toasts.queue(title, message))
  readonly modeChoice = MODE
  readonly gameChoices = GAME
  readonly trainingChoices = TRAINING
  readonly getActionShortLabel = getActionShortLabel
  customizeExpanded = false
  gameplanOverviewOpen = false

  ngOnInit(): void {
    this.setup.loadSimulatorSettings()
    const focus = trainingModeOptions.find(mode => mode === this.route.snapshot.queryParamMap.get('mode'))
    if (focus) this.setup.setTrainingMode(focus)
  }

  ionViewWillEnter(): void {
    this.customizeExpanded = false
    this.setup.loadSimulatorSettings()
  }

  get rangeDescription(): string {
    return RANGE_TYPE_TEXTS[this.setup.preflopGameplan]
  }

  titleOf(topic: InfoTopic): string {
    return INFO[topic].header
  }

  choose(choice: Choice, value: unknown): void {
    choice.choose(this.setup, value as never)
  }

  async showInfoAlert(topic: InfoTopic): Promise<void> {
    const alert = await this.alertController.create({ ...INFO[topic], buttons: ['OK'] })
    await alert.present()
  }

  openGameplanOverview(): void {
    this.gameplanOverviewOpen = true
    this.analytics.logEvent('simulator_gameplan_opened', {
      ...settingsProperties(this.setup, this.gameService),
      source_surface: 'settings',
      view_type: 'overview',
    })
  }

  goBack(): void {
    this.navCtrl.setDirection('back')
    this.navCtrl.navigateBack('/lobby')
  }

  play(): void {
    this.gameService.fixedSpot = false
    this.trainerAnalytics.trackLaunchRequested({
      ...settingsProperties(this.setup, this.gameService),
      launch_source: 'settings',
      launch_target: 'poker_simulator',
    })
    this.navCtrl.navigateForward('/poker-simulator')
  }
}
