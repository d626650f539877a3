import { signal } from '@angular/core'
import type { AlertOptions } from '@ionic/core'
import { PlayerAction } from '../core/actions'
import { getRandomScenarioHandreadingNew } from '../core/postflop-draw'
import type { RangeFamilyName } from '../core/range-families'
import { generateScenario } from '../hands/deal'
import type { ActionButton, PostflopQuestion } from '../hands/decision'
import { explainSpot } from '../hands/explained-spot'
import type { GradedAnswer } from '../hands/graded-answer'
import { mistakeAlert } from '../hands/mistake-alert'
import { Round, type Stage } from '../hands/round'
import type { SoundName } from '../services/sounds'
import { GameplanSheets } from '../strategy/panels/gameplan-sheets'
import { Timeline } from '../table/timeline'
import { animationStep } from '../training/animation-speed'
import type { KeyActions } from '../training/answer-keys'
import { simulatorSettings } from '../training/simulator-options'
import { TimedGame } from '../training/timed-game'
import type { GameEvents, Trainer } from '../training/trainer'
import {
  postflopGameSettings,
  postflopRanges,
  postflopSetup,
  type PostflopRanges,
  type PostflopSurroundings,
} from './postflop-game'
import { playToTheRiver } from './postflop-villain'

export interface PlaySurroundings extends PostflopSurroundings {
  alerts: PostflopSurroundings['alerts'] & { show(options: AlertOptions): Promise<unknown> }
}

/** The hero plays hands out from the flop on, and the gameplan grades every answer. */
export class SimulatedPlay implements Trainer<ActionButton>, GameEvents, Stage {
  readonly game: TimedGame<ActionButton>
  readonly sheets = new GameplanSheets()
  readonly round = signal<Round | undefined>(undefined)
  /** Of this game, as they were made. */
  readonly mistakes = signal<readonly GradedAnswer[]>([])

  private readonly ranges: PostflopRanges
  private readonly timeline = new Timeline()
  private handsDealt = 0
  /** The answer to the open question was wrong. No clock runs until the next one. */
  private isMissed = false
  /** The player went from his mistake to the gameplan: finding the answer there doesn't count. */
  private hasLookedUp = false

  constructor(
    private readonly surroundings: PlaySurroundings,
    family: RangeFamilyName,
  ) {
    this.ranges = postflopRanges(family)
    this.game = new TimedGame(postflopGameSettings(), this, this, surroundings)
  }

  launched(): void {
    this.mistakes.set([])
    const { analytics } = this.surroundings
    analytics.setCurrentScreen('handreading')
    const event = this.ranges.event('gameplan')
    if (event) analytics.logEvent(event)
  }

  modeChosen({ practice }: TimedGame<unknown>): void {
    this.surroundings.analytics.logEvent(practice() ? 'selectedPracticeHandreading' : 'selectedPlayHandreading')
  }

  levelStarted({ currentLevel }: TimedGame<unknown>): void {
    this.surroundings.analytics.logEvent('level_start', { level_name: currentLevel() })
  }

  ended(): void {
    this.round()?.end()
  }

  private get question(): PostflopQuestion {
    return this.round()!.decision() as PostflopQuestion
  }

  next(): void {
    this.round()?.end()
    const setup = postflopSetup(this.ranges.range, ++this.handsDealt, simulatorSettings.endOnFlop.read())
    const hand = generateScenario(setup, getRandomScenarioHandreadingNew(), playToTheRiver)!
    const round = new Round(hand, animationStep(200), this, this.timeline, playToTheRiver)
    this.round.set(round)
    round.start()
  }

  playSound(name: SoundName): void {
    this.surroundings.playSound(name)
  }

  answersOpened(): void {
    this.isMissed = this.hasLookedUp = false
    this.game.open()
  }

  handDone(): void {
    this.next()
  }

  isRight({ isCorrect }: ActionButton): boolean {
    return isCorrect
  }

  counts({ isCorrect }: ActionButton): boolean {
    return !isCorrect || !this.hasLookedUp
  }

  clockStands(): boolean {
    return this.isMissed || this.sheets.open() !== undefined || document.hidden
  }

  /** The last answer of a hand leads to the next one at once. */
  goOnAfterRight(button: ActionButton): void {
    const { hand } = this.round()!
    const { street, action } = this.question
    const isLast = street === hand.streetOrder.at(-1) || action === PlayerAction.Fold
    if (isLast) this.next()
    else void this.round()!.answer(button)
  }

  async explain(button: ActionButton): Promise<'closed'> {
    const { hand } = this.round()!
    this.isMissed = true
    this.hasLookedUp = false
    if (!this.game.practice()) this.mistakes.update(mistakes => [...mistakes, { hand, answer: button }])
    await this.surroundings.alerts.show(mistakeAlert(hand.heroHand, this.question, button, () => this.lookUp()))
    return 'closed'
  }

  private lookUp(): void {
    this.hasLookedUp = true
    this.showGameplan()
  }

  /** The same question again. */
  goOnAfterMistake(): void {
    this.game.open()
  }

  /** What the gameplan says of the question put last. Before the first one there is only the gameplan as a whole. */
  showGameplan(): void {
    const round = this.round()
    if (round?.asked) this.sheets.explain(explainSpot(round.hand, round.asked - 1)!)
    else this.sheets.showOverview()
  }

  /** Goes at once to where the table stands when the player is asked. */
  skipToQuestion(): void {
    if (!this.round()?.answersOpen()) this.round()?.finish()
  }

  /** Any key closes an explanation. The others answer. */
  get keyActions(): KeyActions {
    const round = this.round()
    if (!round || !this.game.inGame() || this.game.tourShowing() || this.sheets.open()) return {}
    if (this.game.alertOpen) return { any: () => this.surroundings.alerts.close() }
    if (round.showNextButton()) return { any: () => this.next() }
    if (!round.answersOpen()) return { skip: () => this.skipToQuestion() }
    return {
      answers: Object.fromEntries(
        round.buttons().map(({ answer }) => [answer.type, () => this.game.answerSelected(answer)]),
      ),
    }
  }

  leave(): void {
    this.round()?.end()
    this.sheets.close()
    this.game.leave()
  }
}
