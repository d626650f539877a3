import { afterNextRender, Directive, ElementRef, inject, Injector } from '@angular/core'

/** For a button that opens one part and closes another: what closes above takes the button along, often off the screen. */
@Directive({ selector: '[appStaysInSight]', host: { '(click)': 'stay()' } })
export class StaysInSightDirective {
  private readonly button = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement
  private readonly injector = inject(Injector)

  protected stay(): void {
    afterNextRender(() => this.button.scrollIntoView({ block: 'nearest' }), { injector: this.injector })
  }
}
