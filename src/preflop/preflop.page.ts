import { Location } from '@angular/common'
import { ChangeDetectionStrategy, Component, inject, type OnInit } from '@angular/core'
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { NavController } from '@ionic/angular/nav-controller'
import { openArticle } from '../platform/website'
import { RangeView } from '../ranges/range-view'
import { AnalyticsService } from '../services/analytics.service'
import { OwnRanges } from '../services/own-ranges'
import { PreflopStats } from '../services/preflop-stats'
import { PokerTableComponent } from '../table/poker-table.component'
import { AnswerKeys } from '../training/answer-keys'
import { GameHeaderComponent } from '../training/game-header.component'
import { GameScreenComponent } from '../training/game-screen.component'
import { gameSurroundings } from '../training/game-surroundings'
import { readChosenSpots } from './chosen-spots'
import { PreflopMistakesComponent } from './preflop-mistakes.component'
import { PreflopTrainer, type PreflopSurroundings } from './preflop.trainer'

/** For a field of the page: it injects. */
const preflopSurroundings = (): PreflopSurroundings => ({
  ...gameSurroundings(),
  analytics: inject(AnalyticsService),
  preflopStats: inject(PreflopStats),
  ownRanges: inject(OwnRanges),
  rangeView: new RangeView(),
})

@Component({
  selector: 'app-preflop',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    GameHeaderComponent,
    GameScreenComponent,
    IonButton,
    IonContent,
    PokerTableComponent,
    PreflopMistakesComponent,
  ],
  host: { '(document:keydown)': 'handleKeyPress($event)', '(document:keyup)': 'handleKeyPress($event)' },
  templateUrl: './preflop.page.html',
  styleUrl: './preflop.page.css',
})
export class PreflopPage implements OnInit, ViewWillEnter, ViewWillLeave {
  readonly trainer = new PreflopTrainer(preflopSurroundings(), readChosenSpots(inject(Location).getState()))
  private readonly navigation = inject(NavController)
  private readonly keys = new AnswerKeys()

  ngOnInit(): void {
    this.trainer.game.start()
  }

  ionViewWillEnter(): void {
    this.trainer.game.enter()
  }

  ionViewWillLeave(): void {
    this.trainer.game.leave()
  }

  handleKeyPress(event: KeyboardEvent): void {
    this.keys.press(event, this.trainer.keyActions)
  }

  goTutorial(): void {
    openArticle('/preflop-introduction/')
  }

  goSettings(): void {
    void this.navigation.navigateBack('/preflop-settings')
  }
}
