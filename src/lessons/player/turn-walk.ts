import { computed, signal } from '@angular/core'
import { Timeline } from '../../table/timeline'

const PAUSE = 300
const TURN = 700
const SEATS = 9

/** Carries the turn to act round the table. Arrows don't end it: the scene on show says in which order it goes. */
export class TurnWalk {
  /** Whose turn it is, from 1. 0: it hasn't begun; past the last seat: it is over. */
  private readonly turn = signal(0)
  readonly running = computed(() => this.turn() > 0 && !this.over())
  readonly over = computed(() => this.turn() > SEATS)

  private timeline?: Timeline

  start(screen: Timeline): void {
    this.timeline = new Timeline(screen)
    const turns = Array.from({ length: SEATS + 1 }, (_, index) => ({ at: PAUSE + index * TURN, turn: index + 1 }))
    this.timeline.play(turns, ({ turn }) => this.turn.set(turn))
  }

  stop(): void {
    this.timeline?.cancel()
    this.turn.set(0)
  }

  whoseTurn<Seat>(order: readonly Seat[] = []): Seat | undefined {
    return order[this.turn() - 1]
  }
}
