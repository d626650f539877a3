import { Directive, ElementRef, inject, type AfterViewInit } from '@angular/core'
import { IonContent } from '@ionic/angular/ion-content'

/**
 * What stands below the element stays under the finger while its lines come and go: room that it once took stays taken,
 * and where it grows, the screen scrolls along. Some browsers see to the scrolling themselves, so the screen's style
 * turns that off in them.
 */
@Directive({ selector: '[appSteadyBelow]' })
export class SteadyBelowDirective implements AfterViewInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement
  private readonly content = inject(IonContent)

  ngAfterViewInit(): void {
    void this.hold()
  }

  private async hold(): Promise<void> {
    const scroller = await this.content.getScrollElement()
    let width = 0
    let height = 0
    new ResizeObserver(() => {
      // A covered screen has no width. When it shows again, or the phone is turned, its lines are laid out anew.
      const isSame = this.element.offsetWidth === width
      if (!isSame) this.element.style.minHeight = ''
      const { offsetWidth, offsetHeight } = this.element
      if (isSame && offsetHeight > height) scroller.scrollTop += offsetHeight - height
      // Rounded up it would be a new size, and the browser reports an observer that changes what it observes.
      if (offsetWidth) this.element.style.minHeight = getComputedStyle(this.element).height
      width = offsetWidth
      height = offsetHeight
    }).observe(this.element)
  }
}
