import { NgTemplateOutlet } from '@angular/common'
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal, type OnInit } from '@angular/core'
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common'
import { IonBackButton } from '@ionic/angular/ion-back-button'
import { IonButton } from '@ionic/angular/ion-button'
import { IonContent } from '@ionic/angular/ion-content'
import { IonIcon } from '@ionic/angular/ion-icon'
import { LoadingController } from '@ionic/angular/loading-controller'
import { ToastController } from '@ionic/angular/toast-controller'
import { addIcons } from 'ionicons'
import { chevronBackOutline, informationCircleOutline } from 'ionicons/icons'
import { cardName, cardPicture, type CardFace, type CardId } from '../core/cards'
import { EquityCalculatorService } from '../core/equity-calculator.service'
import type { RangeFamilyName } from '../core/range-families'
import type { StartingHandKey } from '../core/starting-hands'
import { environment } from '../platform/environment'
import { NextChance } from '../platform/network'
import type { Option } from '../platform/options'
import { PageAddress } from '../platform/page-address'
import { PageAlert } from '../platform/page-alert'
import { SegmentComponent } from '../platform/segment.component'
import { RangeChartComponent } from '../ranges/range-chart.component'
import { AnalyticsService } from '../services/analytics.service'
import { OwnRanges } from '../services/own-ranges'
import { PlayerSession } from '../services/player-session'
import { addressOf, applyQueryParams } from './address'
import {
  calculate,
  findCloseFlop,
  getEquityMode,
  hasMixedFamily,
  isReady,
  NOT_LOADED,
  whatIsMissing,
  type Result,
} from './calculation'
import { CalculatorSession } from './calculator-session'
import { Overlays } from './overlays'
import { NO_BETS, type OddsMode } from './profit'
import { ProfitabilityComponent } from './profitability.component'
import { RangeMenusComponent } from './range-menus.component'
import { awaited, chartOf, clearRange, isGto, toggleHand, withCollection, type SideRange } from './side-range'
import { viewOfSide } from './side-view'
import {
  BOARD,
  changeRange,
  clearAll,
  dealFlop,
  editedSide,
  firstSituation,
  HANDS,
  isSameTable,
  pickCard,
  PICKER,
  setActiveCard,
  showCards,
  showRange,
  usedCards,
  SIDES,
  type SideName,
  type Situation,
  type Slot,
} from './situation'

addIcons({ chevronBackOutline, informationCircleOutline })

type Segment = 'cards' | 'range'
const SEGMENTS: readonly Option<Segment>[] = [
  { value: 'cards', label: 'Select Cards' },
  { value: 'range', label: 'Select Range' },
]

/** In ms. The figures show when it is over, however soon they are there. */
const HANDS_OVERLAY = 800
/** In ms. Mixed ranges get a short one. */
const MIXED_OVERLAY = 500

const NOTHING_TO_DEAL = 'These cards and ranges leave no hand to deal.'

/** Who wins how often, with cards or ranges on either side, and whether a bet pays. The address keeps the situation. */
@Component({
  selector: 'app-oddscalculator',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [
    IonBackButton,
    IonButton,
    IonContent,
    IonIcon,
    NgTemplateOutlet,
    ProfitabilityComponent,
    RangeChartComponent,
    RangeMenusComponent,
    SegmentComponent,
  ],
  templateUrl: './oddscalculator.page.html',
  styleUrl: './oddscalculator.page.css',
})
export class OddscalculatorPage implements OnInit, ViewWillEnter, ViewWillLeave {
  protected readonly situation = signal(firstSituation())
  protected readonly oddsMode = signal<OddsMode>('calling')
  protected readonly bets = signal(NO_BETS)
  /** The player's own ranges can't be read just now. */
  protected readonly isCutOff = signal(false)
  private readonly lastResult = signal<Result | undefined>(undefined)

  /** Shown as long as the cards and ranges lie there that it was made from. */
  protected readonly result = computed(() => {
    const result = this.lastResult()
    return result && isSameTable(result.of, this.situation()) ? result : undefined
  })
  protected readonly editedSide = computed(() => editedSide(this.situation()))
  protected readonly segmentSelected = computed((): Segment => (this.editedSide() ? 'range' : 'cards'))
  protected readonly usedCards = computed(() => usedCards(this.situation()))
  protected readonly sides = computed(() => SIDES.map(name => viewOfSide(name, this.situation(), this.result())))
  protected readonly offersCloseFlop = computed(() => {
    const { hero, villain } = this.situation()
    const isTester = environment.closeFlopTesterNames.includes(this.playerSession.player?.displayName ?? '')
    return isTester && !hero.isRange && !villain.isRange
  })
  protected readonly segments = SEGMENTS
  protected readonly board = BOARD
  protected readonly picker = PICKER
  protected readonly cardName = cardName
  protected readonly cardPicture = cardPicture
  protected readonly chartOf = chartOf
  protected readonly isGto = isGto
  protected readonly awaited = awaited

  private readonly equityCalculatorService = inject(EquityCalculatorService)
  private readonly ownRanges = inject(OwnRanges)
  private readonly playerSession = inject(PlayerSession)
  private readonly address = new PageAddress()
  private readonly nextChance = new NextChance()
  private readonly destroyed = inject(DestroyRef)
  private readonly session = new CalculatorSession(inject(AnalyticsService), this.segmentSelected)
  protected readonly overlays = new Overlays(inject(PageAlert), inject(LoadingController), inject(ToastController))

  ngOnInit(): void {
    this.destroyed.onDestroy(() => this.nextChance.drop())
    this.address.follow(query => this.lay(applyQueryParams(this.situation(), name => query.get(name) ?? '')))
    this.session.trackOpened()
  }

  ionViewWillEnter(): void {
    this.overlays.enter()
  }

  ionViewWillLeave(): void {
    this.overlays.leave()
    this.session.trackToolSessionEnded()
  }

  /** The card in a place, or the empty place. */
  protected faceOf(slot: Slot): CardFace {
    return this.situation().cards[slot] ?? 'b1'
  }

  protected pickCard(card: CardId): void {
    if (this.usedCards().has(card)) return
    this.lay(pickCard(this.situation(), card))
  }

  protected setActiveCard(slot: Slot): void {
    this.lay(setActiveCard(this.situation(), slot))
  }

  protected setActiveRange(name: SideName): void {
    this.lay(showRange(this.situation(), name))
  }

  protected segmentChanged(segment: Segment): void {
    const situation = this.situation()
    if (segment === 'cards') return this.situation.set(showCards(situation))
    const name = HANDS.hero.includes(situation.active as Slot) ? 'hero' : 'villain'
    this.lay(showRange(situation, name))
    if (name === 'villain' && !situation.hero.isRange) {
      this.overlays.presentFeedback(
        "Villain's range selected. To select Hero's range, tap one of Hero's cards and Select Range.",
      )
    }
  }

  protected rangeChanged(name: SideName, range: SideRange): void {
    this.lay(changeRange(this.situation(), name, () => range))
  }

  protected toggleButton(name: SideName, hand: StartingHandKey): void {
    const { range } = this.situation()[name]
    if (awaited(range)) this.overlays.presentFeedback(NOT_LOADED)
    else if (isGto(range)) this.overlays.presentFeedback('You can not modify GTO ranges.')
    else this.rangeChanged(name, toggleHand(range, hand))
  }

  /** The address stays, as it does when everything is cleared. */
  protected clearRange(name: SideName): void {
    this.situation.update(situation => changeRange(situation, name, clearRange))
  }

  protected clearAll(): void {
    this.situation.update(clearAll)
    this.clearPot()
  }

  protected async generateRandomFlop(): Promise<void> {
    this.layFlop(dealFlop(this.situation()))
    if (isReady(this.situation(), 'hero') && isReady(this.situation(), 'villain')) await this.calculateEquityNew()
  }

  protected async calculateEquityNew(): Promise<void> {
    const situation = this.situation()
    const missing = whatIsMissing(situation)
    if (missing) return this.overlays.presentFeedback(missing)
    const mode = getEquityMode(situation)
    this.session.recordEquityCalculation(mode)
    if (hasMixedFamily(situation)) void this.overlays.presentCalculating(MIXED_OVERLAY)
    const overlay = mode === 'hand_vs_hand' && this.overlays.presentCalculating(HANDS_OVERLAY)
    await this.show(calculate(situation, this.equityCalculatorService), overlay)
  }

  protected async generateRandomFlopLoop(): Promise<void> {
    const situation = this.situation()
    if (!isReady(situation, 'hero') || !isReady(situation, 'villain')) return this.generateRandomFlop()
    const overlay = this.overlays.presentCalculating(HANDS_OVERLAY)
    await this.show(findCloseFlop(situation, this.equityCalculatorService), overlay)
  }

  protected recordProfitabilityCalculation(): void {
    this.session.recordProfitabilityCalculation()
  }

  /** A result that comes when other cards or ranges lie there is dropped. */
  private async show(calculation: Promise<Result | undefined>, overlay: Promise<void> | false): Promise<void> {
    const asked = this.situation()
    this.lastResult.set(undefined)
    const [result] = await Promise.all([calculation.catch(() => 'failed' as const), overlay])
    if (!result || !isSameTable(asked, this.situation())) return
    if (result === 'failed') return this.overlays.presentFeedback('The odds could not be calculated. Please try again.')
    if (Number.isNaN(result.yourHandBetter)) return this.overlays.presentFeedback(NOTHING_TO_DEAL)
    if (result.of !== asked) this.layFlop(result.of)
    this.lastResult.set(result)
  }

  private layFlop(situation: Situation): void {
    this.lay(situation)
    this.clearPot()
  }

  private clearPot(): void {
    this.bets.update(bets => ({ ...bets, pot: null, call: null }))
  }

  private lay(situation: Situation): void {
    const before = this.situation()
    this.situation.set(situation)
    this.address.write(addressOf(situation))
    for (const name of SIDES) {
      const collection = awaited(situation[name].range)
      if (collection && collection !== awaited(before[name].range)) void this.readCollection(name, collection)
    }
  }

  /** What can't be read stays chosen, and is read when that may work. */
  private async readCollection(name: SideName, collection: RangeFamilyName): Promise<void> {
    try {
      const table = await this.ownRanges.tableOf(collection)
      this.isCutOff.set(false)
      this.lay(changeRange(this.situation(), name, range => withCollection(range, collection, table)))
    } catch {
      if (this.destroyed.destroyed) return
      this.isCutOff.set(true)
      this.nextChance.wait(() => this.readAwaited())
    }
  }

  private readAwaited(): void {
    for (const name of SIDES) {
      const collection = awaited(this.situation()[name].range)
      if (collection) void this.readCollection(name, collection)
    }
  }
}
