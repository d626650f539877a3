import type { AlertOptions } from '@ionic/core'
import { DEFAULT_FAMILY, sizesOfFamily, type RangeFamilyName } from '../core/range-families'
import { stackDepth } from '../core/spot-categories'
import type { RangeFeedback } from '../ranges/present-range'
import { tableOfFamily } from '../ranges/range-tables'
import { showRangeOnlyOnMistakes } from '../ranges/show-range-setting'
import type { SoundName } from '../services/sounds'
import { Timeline } from '../table/timeline'
import { animationStep } from '../training/animation-speed'
import { hotkey, type KeyReader } from '../training/hotkeys'
import { simulatorSettings, type SimulatorTrainingMode } from '../training/simulator-options'
import { TimedGame, type GameSurroundings } from '../training/timed-game'
import type { Trainer } from '../training/trainer'
import { loadFirstWebUserHand } from '../hands/deal'
import type { ActionButton, AnswerType, Decision, PreflopQuestion } from '../hands/decision'
import { explainSpot, type ExplainedSpot } from '../hands/explained-spot'
import { gameSettings } from './game-settings'
import type { Hand, Setup } from '../hands/hand'
import { mistakeAlert } from '../hands/mistake-alert'
import { NewVisitor } from './new-visitor'
import { dealNextHand, streetsOf } from './next-hand'
import type { PreflopAnswer } from '../ranges/preflop-decision'
import { rangeFeedback, villainRangeFeedback } from '../ranges/range-feedback'
import { getMixingMistakeExplanation } from '../ranges/roll'
import { Round, type Stage } from '../hands/round'
import { determineVillainPreflopRangeKey } from '../hands/villain'
import { answersTo, IN_THE_PAST } from './review'
import { decisionOf, type GradedAnswer } from './session'
import { SessionReports, type Reporters } from './session-reports'
import type { TroubleSpot } from './trouble-spots'
import { readSpotOverride, storedTable, type SpotOverride } from './spot-choice'

/** What the simulator uses of the app. */
export interface SimulatorSurroundings extends GameSurroundings, Reporters {
  /** A player's trouble spots with these ranges. None for a guest. */
  loadTroubleSpots(range: RangeFamilyName): Promise<TroubleSpot[]>
  alerts: GameSurroundings['alerts'] & { show(options: AlertOptions): Promise<unknown> }
  /** Settles when the view is closed. */
  showRange(feedback: RangeFeedback): Promise<unknown>
  closeRange(): void
  /** Settles when what changed is on the screen. */
  painted(): Promise<unknown>
}

/** The kinds of hands as an error names them. */
const LOADERS: Readonly<Record<SimulatorTrainingMode, string>> = {
  preflop: 'Preflop',
  'full-hand': 'Full-hand',
  flop: 'Postflop',
  postflop: 'Postflop',
}

/** The keys that the player can set, and what they answer with and without a bet to face. */
const HOTKEYS: readonly (readonly [Parameters<typeof hotkey>[0], readonly AnswerType[]])[] = [
  ['foldKey', ['fold']],
  ['checkKey', ['check', 'call']],
  ['callKey', ['check', 'call']],
  ['betKey', ['bet', 'raise']],
  ['raiseKey', ['bet', 'raise']],
]

/** Cards that are turned over fade in, the quicker the quicker everything goes. */
function updateCssAnimationDuration(step: number): void {
  if (typeof document === 'undefined') return
  document.documentElement.style.setProperty('--simulator-action-duration', `${Math.min(step / 4, 400)}ms`)
}

const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error))

/** The simulator without its screen: one hand after the other, each decision asked, graded and explained. */
export class Simulator implements Trainer<ActionButton>, Stage {
  readonly game: TimedGame<ActionButton>
  readonly visitor: NewVisitor
  round?: Round
  errorMessage = ''
  gameplanOpen = false
  /** The decision that the gameplan panel explains. It stays, though the hand may go on behind the panel. */
  explained?: ExplainedSpot
  gameplanOverviewOpen = false

  private readonly reports: SessionReports
  private readonly timeline = new Timeline()
  private readonly spotOverride?: SpotOverride
  private handsDealt = 0
  private rangeOpen = false
  private isLeft = false
  /** They come while the first hands are played, and stay as they were when the simulator was opened. */
  private troubleSpots: readonly TroubleSpot[] = []

  constructor(
    private readonly surroundings: SimulatorSurroundings,
    addressParameter: (name: string) => string | null = () => null,
  ) {
    this.spotOverride = readSpotOverride(addressParameter, storedTable())
    this.visitor = new NewVisitor(this.timeline)
    this.reports = new SessionReports(surroundings, this.spotOverride !== undefined)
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

  /** The question whose buttons are up. */
  private get decision(): Decision {
    return this.round!.decision
  }

  private nextSetup(trainingMode: SimulatorTrainingMode): Setup {
    const { players, range } = storedTable()
    const endOnFlop = simulatorSettings.endOnFlop.read() ?? trainingMode === 'flop'
    return {
      number: ++this.handsDealt,
      players,
      trainingMode,
      range,
      rangeTable: tableOfFamily(range) ?? tableOfFamily(DEFAULT_FAMILY)!,
      sizes: sizesOfFamily(range),
      stackSize: stackDepth(range),
      rng: simulatorSettings.rng.read(),
      streetOrder: streetsOf(trainingMode, endOnFlop),
    }
  }

  /** The next hand, by the settings as they stand. */
  next(): void {
    this.round?.end()
    if (this.round) this.session.follow(this.round.hand)
    this.round = undefined
    this.errorMessage = ''
    const trainingMode = simulatorSettings.trainingMode.read()
    let setup: Setup
    try {
      setup = this.nextSetup(trainingMode)
    } catch (error) {
      this.errorMessage = `Initialization failed: ${messageOf(error)}`
      this.reports.trackSessionInitFailed(messageOf(error))
      return
    }
    try {
      const step = animationStep()
      updateCssAnimationDuration(step)
      this.round = new Round(this.deal(setup), step, this, this.timeline)
    } catch (error) {
      this.errorMessage = `${LOADERS[trainingMode]} load failed: ${messageOf(error)}`
      return
    }
    this.round.start()
  }

  private deal(setup: Setup): Hand {
    if (this.visitor.takeFirstHand(setup.trainingMode)) return loadFirstWebUserHand(setup)
    return dealNextHand(setup, this.troubleSpots, this.spotOverride)
  }

  playSound(name: SoundName): void {
    this.surroundings.playSound(name)
  }

  answersOpened(): void {
    this.game.open()
  }

  handDone(): void {
    this.next()
  }

  isRight({ isCorrect }: ActionButton): boolean {
    return isCorrect
  }

  counts(button: ActionButton): boolean {
    return this.reports.recordPracticeDecision(this.round!.hand, button)
  }

  isGentle(): boolean {
    return this.visitor.isTaughtGently
  }

  /** Time to read the gameplan. The range chart of an open question has none: it gives the answer away. */
  clockStands(): boolean {
    return this.gameplanOpen || this.gameplanOverviewOpen
  }

  private get isCovered(): boolean {
    return this.rangeOpen || this.clockStands()
  }

  deservesCelebration(): boolean {
    return this.session.shouldCelebrateSessionSummary
  }

  /** Who practises can ask to see the chart after every answer before the flop. */
  goOnAfterRight(button: ActionButton): void {
    const { decision } = this
    const looks = this.game.practice && decision.street === 'preflop' && !showRangeOnlyOnMistakes(true).read()
    const answered = { answer: button.label, correctAnswer: button.label }
    void this.round!.answer(button, looks ? this.showRange(decision, answered) : undefined)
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
      await this.showRange(decision, {
        answer: IN_THE_PAST[button.label as PreflopAnswer],
        correctAnswer: decision.correctAnswer,
        mixingMistake: getMixingMistakeExplanation(decision, decision.roll, button.label as PreflopAnswer),
      })
    } else {
      const showGameplan = () => this.openGameplan('wrong_answer_alert')
      await this.surroundings.alerts.show(mistakeAlert(decision, button, showGameplan))
    }
    return 'closed'
  }

  /** The same decision again. */
  goOnAfterMistake(): void {
    this.game.open()
  }

  private async showRange(decision: PreflopQuestion, answered: RangeFeedback = {}): Promise<void> {
    const { hand } = this.round!
    this.rangeOpen = true
    await this.surroundings.showRange({
      ...rangeFeedback(hand.heroHand, decision, hand.range),
      hideShowOnlyOnMistakesToggle: !answered.answer || !this.game.practice,
      defaultShowOnlyOnMistakes: true,
      ...answered,
    })
    this.rangeOpen = false
  }

  /**
   * What there is to know about the question put last: its chart before the flop, the gameplan after it. On the way to
   * a first question on the flop there is only the gameplan as a whole.
   */
  openGameplan(source: 'table_info_icon' | 'wrong_answer_alert'): void {
    if (!this.round) return
    const { hand, asked } = this.round
    const index = Math.max(asked - 1, 0)
    const decision = hand.decisions[index]
    if (decision.street === 'preflop') {
      if (!this.rangeOpen && !this.game.alertOpen) void this.showRange(decision)
      return
    }
    if (asked === 0) {
      this.gameplanOverviewOpen = true
      return
    }
    this.reports.trackSimulatorGameplanOpened(source, decision.street)
    this.explained = explainSpot(hand, index)
    this.gameplanOpen = true
  }

  /** The chart or the gameplan that answers a mistake of the session. */
  reviewMistake(mistake: GradedAnswer): void {
    const { hand } = mistake
    const decision = decisionOf(mistake)
    if (decision.street !== 'preflop') {
      this.explained = explainSpot(hand, hand.decisions.length - 1)
      this.gameplanOpen = true
      return
    }
    const { selected, recommended } = answersTo(mistake)
    void this.surroundings.showRange({
      ...rangeFeedback(hand.heroHand, decision, hand.range),
      answer: selected,
      correctAnswer: recommended,
      hideShowOnlyOnMistakesToggle: true,
    })
  }

  viewVillainPreflopRange(hand: Hand): void {
    const key = determineVillainPreflopRangeKey(hand)
    if (key) void this.surroundings.showRange(villainRangeFeedback(key, hand.range))
  }

  trackHandHistoryCopied(mistake: GradedAnswer): void {
    this.reports.trackHandHistoryCopied(decisionOf(mistake).street)
  }

  handleViewOverviewRequest(): void {
    this.gameplanOpen = false
    this.gameplanOverviewOpen = true
  }

  /** Whether the key did something: an answer, the next hand, or the way on without an answer. */
  press(event: KeyboardEvent, keys: KeyReader): boolean {
    const { round, game } = this
    if (!round || !game.inGame || this.isLeft || this.isCovered || event.repeat) return false
    if (game.alertOpen) {
      this.surroundings.alerts.close()
      return true
    }
    // The offer to learn the basics covers the answers. Its buttons take keys of their own.
    if (this.visitor.showBeginnerToast || (!round.answersOpen && !round.showNextButton)) return false
    const key = keys.read(event)
    const did = key !== undefined && this.obey(key, round)
    if (did) keys.lock()
    return did
  }

  private obey(key: string, round: Round): boolean {
    if (round.showNextButton) {
      this.next()
      return true
    }
    if (key === 'enter' || key === ' ') {
      this.game.leaveOpen()
      round.skip()
      return true
    }
    const wanted = HOTKEYS.filter(([name]) => hotkey(name) === key).flatMap(([, types]) => types)
    const pressed = round.buttons.find(({ answer }) => wanted.includes(answer.type))
    if (pressed) this.game.answerSelected(pressed.answer)
    return pressed !== undefined
  }

  /** Ends the game or the practice, also between two levels. False when there is none to end. */
  end(): boolean {
    if (this.game.showGameOver || this.errorMessage) return false
    this.round?.end()
    void this.game.gameOver(this.game.practice ? 'user_ended' : 'You ended the game.')
    return true
  }

  /** The screen shows again. An open question or a finished hand still stands; any other is over. */
  enter(): void {
    this.game.enter()
    if (!this.isLeft) return
    this.isLeft = false
    if (!this.game.inGame) return
    if (!this.game.practice) this.surroundings.scoreService.startLevel()
    if (this.round?.answersOpen) this.game.open()
    else if (!this.round?.showNextButton) this.next()
  }

  leave(): void {
    this.isLeft = true
    if (this.game.inGame && !this.game.practice) this.surroundings.scoreService.stopLevel()
    this.game.leave()
    this.surroundings.closeRange()
    this.gameplanOpen = this.gameplanOverviewOpen = false
    if (!this.round?.answersOpen) this.round?.end()
  }

  close(): void {
    this.timeline.cancel()
  }
}
