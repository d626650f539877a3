import { computed, signal } from '@angular/core'
import { yesOrNo, type Setting } from '../platform/setting'
import { ignoreSecondTap } from '../platform/taps'
import { THIRD_MISTAKE } from './standing'

interface TourPicture {
  picture: string
  text: string
  /** The part of the trainer's screen that it speaks of. */
  pointsAt?: 'time' | 'right' | 'mistakes' | 'information'
}

/** A trainer's own pictures, and whether they had their turn on this device. */
export interface Tour {
  shown: Setting<boolean>
  pictures: readonly TourPicture[]
}

export const GENERIC_TOUR: Tour = {
  shown: yesOrNo('genericTourShown'),
  pictures: [
    { picture: '1_timeLeft', text: 'This bar is the time left for your answer.', pointsAt: 'time' },
    { picture: '2_usePractice', text: 'Want to learn without a clock? Choose Practice.' },
    { picture: '3_correctAnswers', text: 'Your right answers, and how many the level needs.', pointsAt: 'right' },
    { picture: '4_wrongAnswers', text: `Your mistakes. ${THIRD_MISTAKE.announced}`, pointsAt: 'mistakes' },
    { picture: '5_readTutorial', text: 'The tutorial is always here.', pointsAt: 'information' },
  ],
}

interface TourStep extends TourPicture {
  /** Beside it the whole tour can be skipped. */
  skippable: boolean
}

/**
 * The pictures that are due on this device: the generic ones only with the first trainer that is ever opened. They
 * count as seen from now on, so that a tour that is left halfway doesn't come back. The last one also gives the hint.
 */
function takeTour(own: Tour | undefined, hint?: string): TourStep[] {
  const isDue = ({ shown }: Tour): boolean => {
    const due = !shown.read()
    shown.write(true)
    return due
  }
  const steps = ({ pictures }: Tour, skippable: boolean): TourStep[] =>
    pictures.map(picture => ({ ...picture, skippable }))
  const generic = isDue(GENERIC_TOUR) ? steps(GENERIC_TOUR, true) : []
  const ownDue = own !== undefined && isDue(own)
  const due = own && (ownDue || generic.length > 0) ? [...generic, ...steps(own, false)] : generic
  const last = due.at(-1)
  return last && hint ? [...due.slice(0, -1), { ...last, text: `${last.text} ${hint}` }] : due
}

/** The pictures that still stand before a game. After the last one it begins. */
export class GameTour {
  private readonly steps = signal<readonly TourStep[]>([])
  readonly step = computed(() => this.steps().at(0))
  readonly isShowing = computed(() => this.steps().length > 0)

  constructor(private readonly begin: () => void) {}

  start(tour: Tour | 'none' | undefined, hint?: string): void {
    this.goTo(tour === 'none' ? [] : takeTour(tour, hint))
  }

  next(): void {
    this.goTo(this.steps().slice(1))
  }

  skip(): void {
    this.goTo([])
  }

  private goTo(steps: readonly TourStep[]): void {
    ignoreSecondTap()
    this.steps.set(steps)
    if (steps.length === 0) this.begin()
  }
}
