import { NgTemplateOutlet } from '@angular/common'
import { Component, inject } from '@angular/core'
import { Router } from '@angular/router'
import type { ViewWillEnter } from '@ionic/angular/common'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { Platform } from '@ionic/angular/platform'
import { LOBBY_ARTICLES } from '../core/articles'
import { getNameOfLevel } from '../core/levels'
import { environment } from '../platform/environment'
import { isNative } from '../platform/native'
import { RemoteConfig } from '../platform/remote-config'
import { AnalyticsService } from '../services/analytics.service'
import { Levels } from '../services/levels'
import { SessionRecordingService } from '../services/session-recording.service'
import { EXERCISES, NEWS_FOR_NEWCOMERS, TOOLS, type LobbyButton } from './lobby-menu'
import { tabBarShown } from './tab-bar'

/** News don't push the lobby around while it is still being built up. */
const NEWS_DELAY = 2000
const RECORDING_DELAY = 3000

const STORES = {
  appstore: { name: 'app_store', text: 'iPhone app on the App Store', listing: environment.stores.appstore },
  googleplay: { name: 'google_play', text: 'Android app on Google Play', listing: environment.stores.googleplay },
}

/** The lobby: everything there is to do, and what is new. */
@Component({
  selector: 'app-tab1',
  imports: [IonButton, IonContent, NgTemplateOutlet],
  templateUrl: './tab1.page.html',
  styleUrl: './tab1.page.css',
})
export class Tab1Page implements ViewWillEnter {
  private readonly analytics = inject(AnalyticsService)
  private readonly levels = inject(Levels)
  private readonly platform = inject(Platform)
  private readonly remoteConfig = inject(RemoteConfig)
  private readonly router = inject(Router)
  private readonly sessionRecording = inject(SessionRecordingService)

  protected readonly exercises = EXERCISES
  protected readonly tools = TOOLS
  protected readonly tutorials = LOBBY_ARTICLES
  protected readonly stores = STORES

  protected readonly web = !isNative()
  protected readonly iosBrowser = this.web && this.platform.is('ios')
  protected readonly androidBrowser = this.web && !this.iosBrowser && this.platform.is('android')

  protected news = ''
  protected newsButtonText = ''
  protected newsButtonLink = ''
  protected newsLoaded = false
  protected showAlertMessageOnTop = false

  constructor() {
    // The gameplan thinks aloud in the console. A player's console has warnings and errors alone.
    if (environment.production) console.log = () => undefined
    tabBarShown.set(true)
    void this.fetchRemoteConfig()
  }

  ionViewWillEnter(): void {
    this.levels.load()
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

  private async fetchRemoteConfig(): Promise<void> {
    try {
      await this.remoteConfig.fetchAndActivate()
    } catch (error) {
      console.warn('[Tab1Page] No remote configuration', error)
      return
    }
    if (this.remoteConfig.getBoolean('sessionRecordingOn')) {
      setTimeout(() => void this.sessionRecording.init(environment.sessionRecordingKey), RECORDING_DELAY)
    }
    this.showAlertMessageOnTop = this.remoteConfig.getBoolean('showAlertMessageOnTop')
    setTimeout(() => {
      this.news = this.remoteConfig.getString('news')
      this.newsButtonText = this.remoteConfig.getString('newsButtonText')
      this.newsButtonLink = this.remoteConfig.getString('newsButtonLink')
      if (!this.remoteConfig.has('news')) Object.assign(this, NEWS_FOR_NEWCOMERS)
      this.newsLoaded = true
    }, NEWS_DELAY)
  }
}
