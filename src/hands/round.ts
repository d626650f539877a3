import type { SoundName } from '../services/sounds'
import type { PokerTable } from '../table/poker-table'
import { Timeline } from '../table/timeline'
import type { AnswerButton } from '../training/game-footer.component'
import { answerHand, skipStreet } from './betting'
import { buildActionButtons, mapButtonToPreflopAction, type ActionButton, type Decision } from './decision'
import type { Hand } from './hand'
import { afterAnswer, afterSkip, opening, type Frame, type Moment } from './script'
import { tableView } from './table-view'
import type { Villain } from './villain'

/** What the hand needs of the screen that shows it. */
export interface Stage {
  playSound(name: SoundName): void
  answersOpened(): void
  handDone(): void
}

/** One hand on the screen: how much of it is seen, and what the player can do now. Everything pending dies with it. */
export class Round {
  moment!: Moment
  table!: PokerTable
  answersOpen = false
  showNextButton = false
  /** Questions put so far. The next one can be told by its closed buttons, but the table has not reached it. */
  asked = 0
  /** Closed ones show what will be asked. Once the hand is over there are none. */
  buttons: readonly AnswerButton<ActionButton>[] = []
  private readonly timeline: Timeline

  constructor(
    public hand: Hand,
    private readonly step: number,
    private readonly stage: Stage,
    parent: Timeline,
    private readonly villain?: Villain,
  ) {
    this.timeline = new Timeline(parent)
  }

  start(): void {
    this.play(opening(this.hand, this.step))
  }

  /** The question whose buttons are up. */
  get decision(): Decision {
    return this.hand.decisions[this.moment.decisions - 1]
  }

  /** What was rolled for the question, while rolls decide between the actions of a mixed hand. */
  get roll(): number | undefined {
    const { decision } = this
    return decision.street === 'preflop' && decision.roll.mode !== 'Off' ? decision.roll.number : undefined
  }

  /** Plays on after a right answer. What happens next can wait until the player has looked at something. */
  async answer({ type }: ActionButton, looked?: Promise<unknown>): Promise<void> {
    this.closeAnswers()
    this.hand = answerHand(this.hand, mapButtonToPreflopAction(type), this.villain)
    const frames = afterAnswer(this.hand, this.moment, this.step)
    if (!looked) return this.play(frames)
    const [own, ...others] = frames
    this.show(own)
    await looked
    this.play(others.map(frame => ({ ...frame, at: frame.at - others[0].at })))
  }

  /** Leaves the decision open and goes on to the next street. There is none before the flop, and none after the last. */
  skip(): void {
    const { streetOrder } = this.hand
    if (this.moment.street === 'preflop' || this.moment.street === streetOrder.at(-1)) return this.stage.handDone()
    this.closeAnswers()
    this.hand = skipStreet(this.hand, this.villain)
    this.play(afterSkip(this.hand, this.moment, this.step))
  }

  /** Shows at once how things stand at the next rest. */
  finish(): void {
    this.timeline.finish()
  }

  end(): void {
    this.timeline.cancel()
  }

  private closeAnswers(): void {
    this.answersOpen = false
    this.buttons = this.buttons.map(button => ({ ...button, disabled: true }))
  }

  private play(frames: readonly Frame[]): void {
    this.timeline.play(frames, frame => this.show(frame))
  }

  private show({ moment, sound, opens }: Frame): void {
    const isNewQuestion = moment.decisions !== this.moment?.decisions
    this.moment = moment
    this.table = tableView(this.hand, moment)
    if (opens === 'answers') {
      this.answersOpen = true
      this.asked = moment.decisions
    }
    if (opens === 'NEXT') this.showNextButton = true
    if (this.showNextButton || moment.villainCards) this.buttons = []
    else if (isNewQuestion || opens === 'answers') this.showButtons()

    if (sound) this.stage.playSound(sound)
    if (opens === 'answers') this.stage.answersOpened()
    if (opens === 'next hand') this.stage.handDone()
  }

  private showButtons(): void {
    const disabled = !this.answersOpen
    this.buttons = buildActionButtons(this.decision).map(answer => ({ text: answer.label, answer, disabled }))
  }
}
