import { Directive, ElementRef, inject, type AfterViewInit } from '@angular/core'
import { IonContent } from '@ionic/angular/ion-content'

/**
 * What stands below the element stays under the finger while the element grows and shrinks. Only some browsers see to
 * that themselves, so the screen's style turns it off in them.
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
    let height = 0
    new ResizeObserver(() => {
      const { offsetHeight } = this.element
      // A covered screen has no height.
      if (height && offsetHeight) scroller.scrollTop += offsetHeight - height
      height = offsetHeight
    }).observe(this.element)
  }
}
