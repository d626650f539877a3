import { NgTemplateOutlet } from '@angular/common'
import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal, type OnInit } from '@angular/core'
import { Router } from '@angular/router'
import type { ViewWillEnter } from '@ionic/angular/common'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { Platform } from '@ionic/angular/platform'
import { LOBBY_ARTICLES } from '../core/articles'
import { getNameOfLevel } from '../core/levels'
import { environment } from '../platform/environment'
import { isNative } from '../platform/native'
import { nextScreenLoaded } from '../platform/next-screen'
import { RemoteConfig } from '../platform/remote-config'
import { removeServiceWorkers } from '../platform/service-workers'
import { AnalyticsService } from '../services/analytics.service'
import { DeviceIdService } from '../services/device-id.service'
import { Levels } from '../services/levels'
import { PlayerSession } from '../services/player-session'
import { Reports } from '../services/reports'
import { SessionRecordingService } from '../services/session-recording.service'
import { UserDocuments } from '../services/user-document'
import { markBody } from './body-marks'
import { EXERCISES, TOOLS, type LobbyButton } from './lobby-menu'
import { leadsOutside, LobbyNews } from './lobby-news'
import { OnboardingComponent } from './onboarding/onboarding.component'
import { showRatingPrompt } from './rating-prompt'
import { trackRetention } from './retention'
import { tabBarShown } from './tab-bar'

/** How long (in ms) after the start things happen that can wait. */
const RECORDING_DELAY = 3000
const SETTLED = 4000
const REPORT_DELAY = 5000

const STORES = {
  appstore: { name: 'app_store', text: 'iPhone app on the App Store', listing: environment.stores.appstore },
  googleplay: { name: 'google_play', text: 'Android app on Google Play', listing: environment.stores.googleplay },
}

/** The lobby: everything there is to do, and what is new. */
@Component({
  selector: 'app-tab1',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton, IonContent, NgTemplateOutlet, OnboardingComponent],
  templateUrl: './lobby.page.html',
  styleUrl: './lobby.page.css',
})
export class Tab1Page implements OnInit, ViewWillEnter {
  private readonly analytics = inject(AnalyticsService)
  private readonly deviceIdService = inject(DeviceIdService)
  private readonly levels = inject(Levels)
  private readonly platform = inject(Platform)
  private readonly remoteConfig = inject(RemoteConfig)
  private readonly reports = inject(Reports)
  private readonly router = inject(Router)
  private readonly session = inject(PlayerSession)
  private readonly sessionRecording = inject(SessionRecordingService)
  private readonly userDocuments = inject(UserDocuments)

  protected readonly exercises = EXERCISES
  protected readonly tools = TOOLS
  protected readonly tutorials = LOBBY_ARTICLES
  protected readonly stores = STORES
  protected readonly leadsOutside = leadsOutside
  protected readonly nextScreenLoaded = nextScreenLoaded

  protected readonly web = !isNative()
  protected readonly iosBrowser = this.web && this.platform.is('ios')
  protected readonly androidBrowser = this.web && !this.iosBrowser && this.platform.is('android')

  protected readonly news = new LobbyNews()
  /** The questions of the first start stand in place of the lobby. */
  protected readonly showOnboarding = signal(false)

  constructor() {
    const mark = () => markBody(this.session.player, this.iosBrowser || this.androidBrowser)
    mark()
    inject(DestroyRef).onDestroy(this.session.onChange(mark))
  }

  /** Once in every start of the app. */
  ngOnInit(): void {
    if (this.deviceIdService.consumeDeviceIdentityCreatedThisSession()) this.welcomeNewPlayer()
    else tabBarShown.set(true)
    void removeServiceWorkers()
    void this.fetchRemoteConfig()
    trackRetention(this.analytics)
    this.analytics.setUserProperties()
    setTimeout(() => {
      if (this.remoteConfig.getBoolean('betaActive')) void this.userDocuments.checkIfBetaUser()
      void showRatingPrompt(this.remoteConfig.getString('daysToFirstRating'))
    }, SETTLED)
  }

  ionViewWillEnter(): void {
    void this.levels.getUserLevels()
  }

  protected finishOnboarding(): void {
    this.showOnboarding.set(false)
    tabBarShown.set(true)
  }

  protected pictureOf({ picture, game }: LobbyButton): string {
    return game ? `${picture}${this.levels.of(game)}.png` : picture
  }

  protected levelOf({ game }: LobbyButton): string {
    return game ? getNameOfLevel(this.levels.of(game)) : ''
  }

  protected go(route: string): void {
    void this.router.navigateByUrl(route)
  }

  protected goStore({ name, listing }: { name: string; listing: string }): void {
    this.analytics.logEvent('store_listing_opened', { store_name: name, source_surface: 'lobby' })
    open(listing, '_blank', 'noopener')
  }

  private welcomeNewPlayer(): void {
    this.showOnboarding.set(true)
    setTimeout(() => void this.reports.addLogMessage('deviceInitiated', 'device initiated'), REPORT_DELAY)
  }

  private async fetchRemoteConfig(): Promise<void> {
    try {
      await this.remoteConfig.fetchAndActivate()
    } catch (error) {
      console.warn('[Tab1Page] No remote configuration', error)
      this.news.drop()
      return
    }
    this.news.load(this.remoteConfig)
    if (this.remoteConfig.getBoolean('sessionRecordingOn')) {
      setTimeout(() => void this.sessionRecording.init(environment.sessionRecordingKey), RECORDING_DELAY)
    }
  }
}
