import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
} from '@angular/core'
import { IonButton } from '@ionic/angular/ion-button'
import type { TimedGame } from './timed-game'

/** How much of the screen is lit around a control, and how near to the edge, in pixels. */
const AROUND = 8
const EDGE = 3

/**
 * A tour picture over the screen, until a tap anywhere. Where it speaks of a control, that control is lit and the
 * picture stands at it.
 */
@Component({
  selector: 'app-game-tour',
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [IonButton],
  host: { '(click)': 'game().tour.next()' },
  templateUrl: './game-tour.component.html',
  styleUrl: './game-tour.component.css',
})
export class GameTourComponent {
  readonly game = input.required<TimedGame<unknown>>()
  protected readonly step = computed(() => this.game().tour.step()!)
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement

  constructor() {
    // The place of the control changes while the screen is still being laid out, and when the device is turned.
    const layout = new ResizeObserver(() => this.pointAtControl())
    inject(DestroyRef).onDestroy(() => layout.disconnect())
    afterRenderEffect(() => {
      this.pointAtControl()
      for (const part of this.element.parentElement!.children) layout.observe(part)
    })
  }

  private pointAtControl(): void {
    const screen = this.element.getBoundingClientRect()
    const target = this.element.parentElement
      ?.querySelector(`[data-tour=${this.step().pointsAt}]`)
      ?.getBoundingClientRect()
    const { classList, style } = this.element
    classList.toggle('points', target !== undefined)
    if (!target) return
    const left = Math.max(target.left - screen.left - AROUND, EDGE)
    const top = Math.max(target.top - screen.top - AROUND, EDGE)
    const right = Math.min(target.right - screen.left + AROUND, screen.width - EDGE)
    const bottom = Math.min(target.bottom - screen.top + AROUND, screen.height - EDGE)
    classList.toggle('above', top > screen.height / 2)
    style.setProperty('--left', `${left}px`)
    style.setProperty('--top', `${top}px`)
    style.setProperty('--width', `${right - left}px`)
    style.setProperty('--height', `${bottom - top}px`)
  }
}
