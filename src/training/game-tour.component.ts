import { Component, ElementRef, HostListener, inject, Input, type AfterViewChecked } from '@angular/core'
import type { TimedGame } from './timed-game'

/** How much of the screen is lit around a control, and how near to the edge, in pixels. */
const AROUND = 8
const EDGE = 3

/** A tour picture over the screen. Where it speaks of a control, that control is lit and the picture stands at it. */
@Component({
  selector: 'app-game-tour',
  templateUrl: './game-tour.component.html',
  styleUrl: './game-tour.component.css',
})
export class GameTourComponent implements AfterViewChecked {
  @Input({ required: true }) game!: TimedGame<unknown>
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement

  get step() {
    return this.game.tour[0]
  }

  /** The place of the control is known only once the screen is laid out, and changes when the device is turned. */
  @HostListener('window:resize')
  ngAfterViewChecked(): void {
    const screen = this.element.getBoundingClientRect()
    const target = this.element.parentElement
      ?.querySelector(`[data-tour=${this.step.pointsAt}]`)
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
