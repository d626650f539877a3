import { signal } from '@angular/core'
import type { AlertOptions } from '@ionic/core'
import { DEFAULT_FAMILY, findFamily, sizesOfFamily, type RangeFamilyName } from '../core/range-families'
import { stackDepth } from '../core/spot-categories'
import { loadFirstWebUserHand } from '../hands/deal'
import type { ActionButton, Decision } from '../hands/decision'
import { explainSpot } from '../hands/explained-spot'
import { Explanations } from '../hands/explanations'
import { decisionOf, type GradedAnswer } from '../hands/graded-answer'
import type { Hand, Setup } from '../hands/hand'
import { mistakeAlert } from '../hands/mistake-alert'
import { Round, type Stage } from '../hands/round'
import { isConnected } from '../platform/network'
import { messageOf } from '../platform/text-of'
import { tableOfFamily } from '../ranges/range-tables'
import type { RangeView } from '../ranges/range-view'
import { showRangeOnlyOnMistakes } from '../ranges/show-range-setting'
import type { OwnRanges } from '../services/own-ranges'
import type { SoundName } from '../services/sounds'
import { Timeline } from '../table/timeline'
import { animationStep } from '../training/animation-speed'
import type { KeyActions } from '../training/answer-keys'
import { rollFor, simulatorSettings, type SimulatorTrainingMode } from '../training/simulator-options'
import { TimedGame, type GameSurroundings } from '../training/timed-game'
import type { Trainer } from '../training/trainer'
import { customRangeAlert, readCustomRanges } from './custom-ranges'
import { gameSettings } from './game-settings'
import { NewVisitor } from './new-visitor'
import { dealNextHand, streetsOf } from './next-hand'
import { SessionReports, type Reporters } from './session-reports'
import { readSpotOverride, storedTable, type SpotOverride, type Table } from './spot-choice'
import type { TroubleSpot } from './trouble-spots'

/** What the simulator uses of the app. */
export interface SimulatorSurroundings extends GameSurroundings, Reporters {
  ownRanges: Pick<OwnRanges, 'read'>
  /** A player's trouble spots with these ranges. None for a guest. */
  loadTroubleSpots(range: RangeFamilyName): Promise<TroubleSpot[]>
  alerts: GameSurroundings['alerts'] & { show(options: AlertOptions): Promise<unknown> }
  rangeView: Pick<RangeView, 'show' | 'close'>
  /** Settles when what changed is on the screen. */
  painted(): Promise<unknown>
}

/** In ms. */
const JUST_OPENED = 300

/** The kinds of hands as an error names them. */
const LOADERS: Readonly<Record<SimulatorTrainingMode, string>> = {
  preflop: 'Preflop',
  'full-hand': 'Full-hand',
  flop: 'Postflop',
  postflop: 'Postflop',
}

/** Cards that are turned over fade in, the quicker the quicker everything goes. */
function updateCssAnimationDuration(step: number): void {
  if (typeof document === 'undefined') return
  document.documentElement.style.setProperty('--simulator-action-duration', `${Math.min(step / 4, 400)}ms`)
}

/** The simulator without its screen: one hand after the other, each decision asked, graded and explained. */
export class Simulator implements Trainer<ActionButton>, Stage {
  readonly game: TimedGame<ActionButton>
  readonly visitor: NewVisitor
  readonly round = signal<Round | undefined>(undefined)
  readonly errorMessage = signal('')
  readonly explanations: Explanations

  private readonly reports: SessionReports
  private readonly timeline = new Timeline()
  private readonly spotOverride?: SpotOverride
  private handsDealt = 0
  private openedAt = -Infinity
  private isLeft = false
  /** What plays where a collection of the player's own is chosen. */
  private customRanges = { range: DEFAULT_FAMILY, rangeTable: tableOfFamily(DEFAULT_FAMILY)! }
  /** They come while the first hands are played, and stay as they were when the simulator was opened. */
  private troubleSpots: readonly TroubleSpot[] = []

  constructor(
    private readonly surroundings: SimulatorSurroundings,
    addressParameter: (name: string) => string | null = () => null,
  ) {
    this.explanations = new Explanations(surroundings.rangeView)
    this.spotOverride = readSpotOverride(addressParameter, storedTable())
    this.visitor = new NewVisitor(this.timeline)
    this.reports = new SessionReports(surroundings, () => this.table, this.spotOverride !== undefined)
    const settings = gameSettings(simulatorSettings.trainingMode.read(), () => this.decision.street === 'preflop')
    this.game = new TimedGame(settings, this, this.reports, surroundings)
    surroundings.loadTroubleSpots(storedTable().range).then(
      troubleSpots => (this.troubleSpots = troubleSpots),
      error => console.warn('[SpacedRep] Failed to load trouble spots:', error),
    )
  }

  get session() {
    return this.reports.session
  }

  /** The table by the settings, as far as its ranges are there. */
  private get table(): Table {
    const table = storedTable()
    return findFamily(table.range) ? table : { ...table, range: this.customRanges.range }
  }

  /** The first hand waits for a collection of the player's own. If it can't be read, the game goes on without it. */
  async start(): Promise<void> {
    const { range } = storedTable()
    const failure = findFamily(range) ? undefined : await this.loadPreflopRanges(range)
    if (this.isLeft) return
    this.game.start()
    if (failure === undefined) return
    this.reports.trackCustomRangeFailed(range, failure)
    await this.surroundings.alerts.show(customRangeAlert(range, failure, await isConnected()))
  }

  /** Answers what went wrong. */
  private async loadPreflopRanges(range: RangeFamilyName): Promise<string | undefined> {
    try {
      const rangeTable = await readCustomRanges(range, this.surroundings.ownRanges)
      if (rangeTable) this.customRanges = { range, rangeTable }
      return undefined
    } catch (error) {
      return messageOf(error)
    }
  }

  /** The question whose buttons are up. */
  private get decision(): Decision {
    return this.round()!.decision()
  }

  private nextSetup(trainingMode: SimulatorTrainingMode): Setup {
    const { players, range } = this.table
    const endOnFlop = simulatorSettings.endOnFlop.read() ?? trainingMode === 'flop'
    return {
      number: ++this.handsDealt,
      players,
      trainingMode,
      range,
      rangeTable: tableOfFamily(range) ?? this.customRanges.rangeTable,
      sizes: sizesOfFamily(range),
      stackSize: stackDepth(range),
      rng: rollFor(range),
      streetOrder: streetsOf(trainingMode, endOnFlop),
    }
  }

  /** The next hand, by the settings as they stand. */
  next(): void {
    const before = this.round()
    if (before) {
      before.end()
      this.session.follow(before.hand)
    }
    this.round.set(undefined)
    this.errorMessage.set('')
    const trainingMode = simulatorSettings.trainingMode.read()
    let setup: Setup
    try {
      setup = this.nextSetup(trainingMode)
    } catch (error) {
      this.errorMessage.set(`Initialization failed: ${messageOf(error)}`)
      this.reports.trackSessionInitFailed(error instanceof Error ? error : new Error(String(error)))
      return
    }
    let hand: Hand
    try {
      hand = this.deal(setup)
    } catch (error) {
      this.errorMessage.set(`${LOADERS[trainingMode]} load failed: ${messageOf(error)}`)
      return
    }
    const step = animationStep()
    updateCssAnimationDuration(step)
    const round = new Round(hand, step, this, this.timeline)
    this.round.set(round)
    round.start()
  }

  private deal(setup: Setup): Hand {
    if (this.visitor.takeFirstHand(setup.trainingMode)) return loadFirstWebUserHand(setup)
    return dealNextHand(setup, this.troubleSpots, this.spotOverride)
  }

  playSound(name: SoundName): void {
    this.surroundings.playSound(name)
  }

  answersOpened(): void {
    this.openedAt = performance.now()
    this.game.open()
  }

  /** Who doesn't want to watch the table play sees at once how things stand at his next turn. */
  skipToQuestion(): void {
    const round = this.round()
    if (round && !round.answersOpen() && !this.explanations.isOpen) round.finish()
  }

  handDone(): void {
    this.next()
  }

  isRight({ isCorrect }: ActionButton): boolean {
    return isCorrect
  }

  counts(button: ActionButton): boolean {
    return this.reports.recordPracticeDecision(this.round()!.hand, button)
  }

  isGentle(): boolean {
    return this.visitor.isTaughtGently
  }

  /** Time to read the gameplan. The range chart of an open question has none: it gives the answer away. */
  clockStands(): boolean {
    return this.explanations.gameplan.open() !== undefined
  }

  deservesCelebration(): boolean {
    return this.session.shouldCelebrateSessionSummary
  }

  /** Who practises can ask to see the chart after every answer before the flop. */
  goOnAfterRight(button: ActionButton): void {
    const { decision } = this
    const { hand } = this.round()!
    const looks = this.game.practice() && decision.street === 'preflop' && !showRangeOnlyOnMistakes(true).read()
    void this.round()!.answer(button, looks ? this.explanations.showChart(hand, decision, button, true) : undefined)
  }

  async explain(button: ActionButton): Promise<'closed'> {
    const { decision } = this
    const isGentle = this.isGentle()
    this.visitor.noteMistake()
    if (isGentle) return 'closed'
    // The colour of the pressed button doesn't wait for the view that explains it.
    await this.surroundings.painted()
    if (!this.game.alertOpen) return 'closed'
    if (decision.street === 'preflop') {
      await this.explanations.showChart(this.round()!.hand, decision, button, this.game.practice())
    } else {
      const showGameplan = () => this.openGameplan('wrong_answer_alert')
      await this.surroundings.alerts.show(mistakeAlert(this.round()!.hand.heroHand, decision, button, showGameplan))
    }
    return 'closed'
  }

  closeExplanation(): void {
    this.surroundings.rangeView.close()
  }

  /** The same decision again. */
  goOnAfterMistake(): void {
    this.game.open()
  }

  /**
   * What there is to know about the question put last: its chart before the flop, the gameplan after it. On the way to
   * a first question on the flop there is only the gameplan as a whole.
   */
  openGameplan(source: 'table_info_icon' | 'wrong_answer_alert'): void {
    const round = this.round()
    if (!round) return
    const { hand, asked } = round
    const index = Math.max(asked - 1, 0)
    const decision = hand.decisions[index]
    if (decision.street === 'preflop') {
      if (!this.explanations.isOpen && !this.game.alertOpen) void this.explanations.showChart(hand, decision)
      return
    }
    if (asked === 0) {
      this.explanations.gameplan.showOverview()
      return
    }
    this.reports.trackSimulatorGameplanOpened(source, decision.street)
    this.explanations.gameplan.explain(explainSpot(hand, index)!)
  }

  trackHandHistoryCopied(mistake: GradedAnswer): void {
    this.reports.trackHandHistoryCopied(decisionOf(mistake).street)
  }

  /** What keys do now. Nothing while something lies over the table. */
  get keyActions(): KeyActions | undefined {
    const { game } = this
    const round = this.round()
    if (!round || !game.inGame() || this.isLeft || this.explanations.isOpen) return undefined
    if (game.alertOpen) return { any: () => this.surroundings.alerts.close() }
    // The offer to learn the basics covers the answers. Its buttons take keys of their own.
    if (this.visitor.showBeginnerToast()) return undefined
    if (round.showNextButton()) return { any: () => this.next() }
    if (!round.answersOpen()) return { skip: () => this.skipToQuestion() }
    const answers = round.buttons().map(({ answer }) => [answer.type, () => game.answerSelected(answer)])
    return { skip: () => this.skip(), answers: Object.fromEntries(answers) }
  }

  /** A key that was meant to hurry the table is no skipped question. */
  private skip(): void {
    if (performance.now() - this.openedAt < JUST_OPENED) return
    this.game.leaveOpen()
    this.round()!.skip()
  }

  /** Ends the game or the practice, also between two levels. False when there is none to end. */
  end(): boolean {
    if (this.game.showGameOver() || this.errorMessage()) return false
    this.round()?.end()
    void this.game.gameOver(this.game.practice() ? 'user_ended' : 'You ended the game.')
    return true
  }

  /** The screen shows again. An open question or a finished hand still stands; any other is over. */
  enter(): void {
    this.game.enter()
    if (!this.isLeft) return
    this.isLeft = false
    if (!this.game.inGame()) return
    if (!this.game.practice()) this.game.playTime.start()
    const round = this.round()
    if (round?.answersOpen()) this.game.open()
    else if (!round?.showNextButton()) this.next()
  }

  leave(): void {
    this.isLeft = true
    this.game.playTime.stop()
    this.game.leave()
    this.explanations.close()
    const round = this.round()
    if (!round?.answersOpen()) round?.end()
  }

  close(): void {
    this.timeline.cancel()
  }
}
