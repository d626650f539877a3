/*
 * Holds the place in a lesson and turns presses into changes of scene. A press on Continue goes to
 * the scene on show first, and only when that has nothing left does the lesson move on. Each
 * change of scene goes through show(), which ends the old scene before it makes the new one, and
 * the computed values follow the `shown` signal. Score, turn walk and lock live here, beside the
 * scenes. Scenes, walk and lock get their timing from `screen`, which start() replaces and end()
 * cancels.
 */
import { computed, signal, type WritableSignal } from '@angular/core'
import { ignoreSecondTap } from '../../platform/taps'
import type { SoundName } from '../../services/sounds'
import type { PokerTable } from '../../table/poker-table'
import { Timeline } from '../../table/timeline'
import { JUST_ASKED } from '../../training/answering'
import { numberInRound, type Lesson } from './lesson'
import { changeTable, drawTable } from './lesson-table'
import { Round } from './round'
import { ShownScene } from './shown-scene'
import { TurnWalk } from './turn-walk'

const GRADE = 'quick-fire-complete'

/** What a lesson uses of the app. */
interface LessonSurroundings {
  playSound(name: SoundName): void
  fireConfetti(): void
  /** Back to the other lessons. */
  leave(): void
}

/** Plays the scenes of a lesson, one at a time. */
export class ScenePlayer {
  readonly currentSceneIndex = signal(0)
  readonly shown: WritableSignal<ShownScene>
  readonly round = signal(new Round())
  readonly hasUsedBackArrow = signal(false)
  /** The lesson is over, and its last scene stays for a moment. */
  readonly leaving = signal(false)

  readonly currentScene = computed(() => this.shown().scene)
  readonly numberInRound = computed(() => numberInRound(this.currentScene()))
  readonly progressText = computed(() => `${this.currentSceneIndex() + 1} / ${this.lesson.scenes.length}`)
  readonly isLast = computed(() => this.currentSceneIndex() === this.lesson.scenes.length - 1)

  /** What the scene is called and says, or how the round went. */
  readonly words = computed(() => {
    const { id, title, message } = this.currentScene()
    if (id === GRADE) return { title, message: this.round().grade(this.lesson).text }
    // The result stays set when the player goes back, so isLast() keeps it off the earlier scenes.
    const result = this.isLast() && this.result()
    return result ? { title: result.title, message: result.text } : { title, message }
  })

  readonly table = computed((): PokerTable | undefined => {
    const { scene, table, awaitsTap } = this.shown()
    const shown = table()
    if (!shown) return undefined
    const actor = this.walk.whoseTurn(scene.turns)
    const pressable = awaitsTap() ? scene.tap!.target : undefined
    // The lit seat and the pressable part are laid over a copy for drawing. The scene's own table
    // never holds them, so the light moves on with the turn and nothing has to be cleared. Before
    // the first turn and after the last there is no actor, and the seats stay as they are.
    return drawTable(changeTable(shown, { pressable, seats: actor && { [actor]: { effects: ['lit'] } } }))
  })

  readonly hint = computed(() => {
    const { scene, done } = this.shown()
    // With turns the hint shows only while the walk is under way; elsewhere it goes once the
    // scene's task is done.
    return (scene.turns ? this.walk.running() : !done()) ? scene.hint : undefined
  })

  readonly offersContinue = computed(() =>
    this.currentScene().turns ? this.walk.over() : this.shown().offersContinue(),
  )
  readonly continueCaption = computed(() => {
    const { scene, phase } = this.shown()
    return scene.phases?.[phase()]?.button ?? (this.isLast() ? this.lesson.finishCaption : 'Continue')
  })

  readonly canGoPrev = computed(
    () => this.currentSceneIndex() > 0 && !this.tableIsBusy() && !(this.arrowsPlay && this.currentScene().id === GRADE),
  )
  readonly canSkip = computed(() => !this.isLast() && !this.tableIsBusy())

  private readonly arrowsPlay = this.lesson.arrows === 'play'
  /**
   * Only a script that the player has set off counts here. The scene's opening script doesn't hold
   * up the arrows.
   */
  private readonly tableIsBusy = computed(() => this.arrowsPlay && !!this.shown().acting())
  private readonly walk = new TurnWalk()
  /** The grade in place of the last scene's words. */
  private readonly result = signal<{ title?: string; text: string } | undefined>(undefined)
  private screen = new Timeline()
  private locked = false
  /** When a scene last came by itself. */
  private cameAt = -Infinity

  constructor(
    readonly lesson: Lesson,
    private readonly surroundings: LessonSurroundings,
  ) {
    this.shown = signal(this.createScene(0))
  }

  /** Every visit begins with the first scene. */
  start(): void {
    this.end()
    // end() has cancelled what was to open the lock again, so the lock is reset by hand below. The
    // new timeline must be there before show(), because createScene() hands it to the scene.
    this.screen = new Timeline()
    this.locked = false
    this.round.set(new Round())
    this.show(0).open()
  }

  end(): void {
    this.screen.cancel()
    this.walk.stop()
  }

  /** What is pressed now was still meant for the scene before. */
  private get hasJustCome(): boolean {
    // Before any scene has come by itself, `cameAt` is -Infinity, the difference is infinite, and
    // no press is held back.
    return performance.now() - this.cameAt < JUST_ASKED
  }

  onContinue(): void {
    if (this.hasJustCome) return
    ignoreSecondTap()
    const shown = this.shown()
    // The order matters: goOn() changes the scene, so it mustn't be asked while a script is being
    // played. If it returns true, the press has been used up inside the scene.
    if (!shown.acting() && !shown.goOn()) this.nextScene()
  }

  onPrev(): void {
    // The lock is asked for last, since asking also takes it. A press that is refused anyway must
    // not block the next one.
    if (!this.canGoPrev() || !this.takeLock()) return
    this.hasUsedBackArrow.set(true)
    const scene = this.show(this.currentSceneIndex() - 1)
    if (this.arrowsPlay) scene.open()
  }

  onSkip(): void {
    if (!this.canSkip() || !this.takeLock()) return
    // Must come before show(), which changes the current scene and with it the number. That number
    // is 0 outside the round, so other scenes leave the streak alone. The best streak stays.
    if (this.arrowsPlay && this.numberInRound()) this.round().quizStreak.set(0)
    const scene = this.show(this.currentSceneIndex() + 1)
    if (this.arrowsPlay) scene.open()
  }

  onQuizAnswer(option: number): void {
    if (this.hasJustCome) return
    const shown = this.shown()
    const right = shown.answer(option)
    // A wrong answer is false and has to be counted too, hence the comparison with undefined,
    // which means that no answer was taken.
    if (right !== undefined) this.round().count(shown.scene.id, right)
  }

  private nextScene(): void {
    if (!this.takeLock()) return
    if (this.isLast()) {
      this.leaving.set(true)
      // The wait belongs to the scene, so going back with the arrow in the meantime ends it, and
      // the player stays in the lesson.
      this.shown().wait(this.lesson.finishReturnDelay, () => this.surroundings.leave())
      return
    }
    this.walk.stop()
    const entered = this.show(this.currentSceneIndex() + 1)
    entered.open()
    if (entered.scene.turns) this.walk.start(this.screen)
    // Comes after show(), because it looks at the scene just entered. The arrows don't pass
    // through here, so they bring neither confetti nor a new result.
    this.endRound()
  }

  /** Confetti once a round, and the grade where it stands on the last scene. */
  private endRound(): void {
    const round = this.round()
    const { confettiMinStreak, gradesLastScene } = this.lesson
    if (this.currentScene().id === GRADE && round.bestStreak() >= confettiMinStreak && !round.celebrated) {
      round.celebrated = true
      this.surroundings.fireConfetti()
    }
    if (this.isLast() && gradesLastScene) this.result.set(round.grade(this.lesson))
  }

  private show(index: number): ShownScene {
    this.shown().end()
    this.leaving.set(false)
    this.currentSceneIndex.set(index)
    const scene = this.createScene(index)
    this.shown.set(scene)
    // Reads the scene that was set just above. Going back to the first question also begins a new
    // round, with the score at zero.
    if (this.numberInRound() === 1) this.round.set(new Round())
    return scene
  }

  private createScene(index: number): ShownScene {
    const nextScene = () => {
      this.cameAt = performance.now()
      this.nextScene()
    }
    // Spreading copies own properties only, so the surroundings must be a plain object of
    // functions; methods on a class prototype would be lost.
    const effects = { ...this.surroundings, nextScene }
    return new ShownScene(this.lesson.scenes[index], this.lesson, effects, this.screen)
  }

  private takeLock(): boolean {
    if (this.locked) return false
    this.locked = true
    this.screen.play([{ at: this.lesson.navigationLock }], () => (this.locked = false))
    return true
  }
}
