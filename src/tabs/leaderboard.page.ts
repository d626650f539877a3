import { ChangeDetectionStrategy, Component, inject, type OnDestroy } from '@angular/core'
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonBadge } from '@ionic/angular/ion-badge'
import { IonContent } from '@ionic/angular/ion-content'
import { IonSpinner } from '@ionic/angular/ion-spinner'
import { NavController } from '@ionic/angular/nav-controller'
import { LineChartComponent } from '../platform/line-chart.component'
import { isConnected } from '../platform/network'
import { PageAlert } from '../platform/page-alert'
import { SegmentComponent } from '../platform/segment.component'
import { PlayerSession } from '../services/player-session'
import { ScoreService } from '../services/score.service'
import { LeaderboardComponent } from '../training/leaderboard.component'
import { Leaderboard, LIMIT, SEGMENTS } from './leaderboard'
import { ScoreStatisticsComponent } from './score-statistics.component'
import { tabBarShown } from './tab-bar'

/** The best of the month, and how the player does. */
@Component({
  selector: 'app-tab2',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    IonBadge,
    IonContent,
    IonSpinner,
    LeaderboardComponent,
    LineChartComponent,
    ScoreStatisticsComponent,
    SegmentComponent,
  ],
  templateUrl: './leaderboard.page.html',
  styleUrl: './leaderboard.page.css',
})
export class Tab2Page implements ViewWillEnter, ViewWillLeave, OnDestroy {
  protected readonly session = inject(PlayerSession)
  protected readonly scoreService = inject(ScoreService)
  private readonly navCtrl = inject(NavController)
  private readonly alert = inject(PageAlert)

  protected readonly segments = SEGMENTS
  protected readonly limit = LIMIT
  protected readonly leaderboard = new Leaderboard(this.scoreService)
  /** The statistics of all players, in place of the tables. They are switched off. */
  protected readonly showDash = false
  private isShown = false
  private readonly unfollow = this.session.onChange(player => this.isShown && void this.leaderboard.enter(player))

  constructor() {
    tabBarShown.set(true)
  }

  ionViewWillEnter(): void {
    this.isShown = true
    void this.checkInternet()
    void this.leaderboard.enter(this.session.player)
  }

  ionViewWillLeave(): void {
    this.isShown = false
    this.leaderboard.leave()
  }

  ngOnDestroy(): void {
    this.unfollow()
  }

  protected goAccount(): void {
    void this.navCtrl.navigateForward('account/signup')
  }

  private async checkInternet(): Promise<void> {
    if (await isConnected()) return
    void this.alert.show({
      header: 'No internet connection',
      message: 'You need internet to view hiscores',
      buttons: ['Ok'],
    })
  }
}
