import { computed, signal } from '@angular/core'
import { Timeline } from '../../table/timeline'

const PAUSE = 300
const TURN = 700
const SEATS = 9
const OVER = SEATS + 1

/** Carries the turn to act round the table. Arrows don't end it: the scene on show says in which order it goes. */
export class TurnWalk {
  /** Whose turn it is, from 1. 0: the first is about to come. */
  private readonly turn = signal(OVER)
  readonly over = computed(() => this.turn() === OVER)
  readonly running = computed(() => this.turn() > 0 && !this.over())

  private timeline?: Timeline

  start(screen: Timeline): void {
    this.timeline = new Timeline(screen)
    const turns = Array.from({ length: OVER }, (_, index) => ({ at: PAUSE + index * TURN, turn: index + 1 }))
    this.turn.set(0)
    this.timeline.play(turns, ({ turn }) => this.turn.set(turn))
  }

  stop(): void {
    this.timeline?.cancel()
    this.turn.set(OVER)
  }

  whoseTurn<Seat>(order: readonly Seat[] = []): Seat | undefined {
    return order[this.turn() - 1]
  }
}
