import { computed, signal, type WritableSignal } from '@angular/core'
import type { SoundName } from '../../services/sounds'
import { Timeline } from '../../table/timeline'
import type { Choice, LessonRules, LessonScene, Moment, Remark, Script } from './lesson'
import { changeTable, type LessonTable } from './lesson-table'
import { remarkOnceShown, tableOnceShown } from './scene-tables'

/** What a scene brings about outside itself. */
interface SceneEffects {
  playSound(name: SoundName): void
  fireConfetti(): void
  nextScene(): void
}

const leadsOn = (script: Script = []): boolean => script.some(moment => moment.next)

/** A scene from the moment it appears. Whatever is still to come in it ends with it. */
export class ShownScene {
  readonly table: WritableSignal<LessonTable | undefined>
  readonly remark: WritableSignal<Remark | undefined>
  readonly selectedAnswer = signal<number | undefined>(undefined)
  readonly answerFeedback = signal<'correct' | 'incorrect' | undefined>(undefined)
  /** Praised, and played as soon as the player goes on. */
  readonly chosen = signal<Choice | undefined>(undefined)
  /** The phase on show, from 0; -1 in a scene without any. */
  readonly phase: WritableSignal<number>
  /** The side on which the toggle stands. */
  readonly side = signal(0)

  /** The scene's own script is playing. */
  readonly opening = signal(false)
  /** The script that the player has set off. */
  readonly acting = signal<Script | undefined>(undefined)
  /** What the scene asked for has been done. */
  readonly done = signal(false)

  /** The player's action is being played, and the next scene follows: nothing is left to say or to choose. */
  readonly decided = computed(() => !!this.scene.choices && leadsOn(this.acting()))

  /** The table isn't ready yet for what the player may do. */
  readonly closed = computed(() => this.opening() && !!this.scene.opensAfterScript)

  readonly awaitsTap = computed(() => !!this.scene.tap && !this.acting() && !this.done())

  /** With a right answer; with a wrong one only where there is time to read it. */
  readonly showsExplanation = computed(() =>
    this.rules.explanationWaits ? !!this.answerFeedback() : this.answerFeedback() === 'correct',
  )

  readonly offersContinue = computed(() => {
    const { quiz, tap, choices, script } = this.scene
    if (quiz) return this.answerFeedback() === 'correct' && this.waitsForReader
    if (this.chosen() || this.done()) return true
    return !tap && !choices?.some(choice => choice.script) && !(this.opening() && leadsOn(script))
  })

  /** A right answer leads on when its explanation has been read. */
  readonly waitsForReader = this.rules.explanationWaits && !!this.scene.quiz?.explanation

  private readonly timeline: Timeline
  private verdict?: Timeline

  constructor(
    readonly scene: LessonScene,
    private readonly rules: LessonRules,
    private readonly effects: SceneEffects,
    screen: Timeline,
  ) {
    this.timeline = new Timeline(screen)
    this.table = signal(tableOnceShown(scene))
    this.remark = signal(remarkOnceShown(scene))
    this.phase = signal((scene.phases?.length ?? 0) - 1)
  }

  /** For a scene that the lesson has reached. Without it, the scene shows how it ends up. */
  open(): void {
    const { table, script, phases } = this.scene
    this.table.set(table)
    this.remark.set(undefined)
    if (phases) this.showPhase(0)
    if (!script) return
    this.opening.set(true)
    this.play(script, () => this.opening.set(false))
  }

  end(): void {
    this.timeline.cancel()
  }

  /** Does something later, unless the scene has ended by then. */
  wait(delay: number, then: () => void): void {
    this.timeline.play([{ at: delay }], then)
  }

  /** On what the scene asks for. A second tap does nothing. */
  onTap(): void {
    const { tap } = this.scene
    if (tap && this.awaitsTap()) this.act(tap.script)
  }

  /** Beside an action to try, the others can't be pressed. */
  isOffered(choice: Choice): boolean {
    return !!choice.hint || !!choice.script || !this.scene.choices?.some(other => other.script)
  }

  /** The one action to try. */
  isWanted(choice: Choice): boolean {
    return !!choice.script && !this.scene.choices!.every(other => this.isOffered(other))
  }

  onActionSelected(choice: Choice): void {
    if (this.acting() || this.chosen() || this.closed()) return
    const { hint, praise, script } = choice
    if (hint) this.remark.set({ text: hint, good: false })
    else if (praise) {
      this.remark.set({ text: praise, good: true })
      this.chosen.set(choice)
    } else if (script) this.act(script)
  }

  /** Continue inside the scene. False when there is nothing more in it. */
  goOn(): boolean {
    const script = this.chosen()?.script
    if (script) {
      this.chosen.set(undefined)
      this.remark.set(undefined)
      this.act(script)
      return true
    }
    const { phases = [] } = this.scene
    const next = this.phase() + 1
    if (next === phases.length) return false
    this.showPhase(next)
    return true
  }

  switchSide(): void {
    const sides = this.scene.toggle!
    this.side.update(side => (side + 1) % sides.length)
    this.show(sides[this.side()])
  }

  /** Whether the option was right; nothing while no answer is taken. */
  answer(option: number): boolean | undefined {
    const shown = this.answerFeedback()
    if (shown === 'correct' || (shown && !this.rules.answersAtOnce)) return undefined
    const right = option === this.scene.quiz!.correct
    this.selectedAnswer.set(option)
    this.answerFeedback.set(right ? 'correct' : 'incorrect')

    this.verdict?.cancel()
    this.verdict = new Timeline(this.timeline)
    if (!right) this.verdict.play([{ at: this.rules.wrongAnswerResetDelay }], () => this.clearAnswer())
    else if (!this.waitsForReader) {
      this.verdict.play([{ at: this.rules.quizAdvanceDelay }], () => this.effects.nextScene())
    }
    return right
  }

  private clearAnswer(): void {
    this.selectedAnswer.set(undefined)
    this.answerFeedback.set(undefined)
  }

  private showPhase(phase: number): void {
    this.phase.set(phase)
    this.show(this.scene.phases![phase])
  }

  private act(script: Script): void {
    this.acting.set(script)
    this.play(script, () => {
      this.acting.set(undefined)
      this.done.set(true)
    })
  }

  private play(script: Script, ended: () => void): void {
    const last = script.at(-1)
    this.timeline.play(script, moment => {
      this.show(moment)
      if (moment === last) ended()
    })
  }

  private show({ table: change, remark, sound, confetti, next }: Moment): void {
    if (change) this.table.update(table => table && changeTable(table, change))
    if (remark) this.remark.set(remark)
    if (sound) this.effects.playSound(sound)
    if (confetti) this.effects.fireConfetti()
    if (next) this.effects.nextScene()
  }
}
