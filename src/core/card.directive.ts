import { afterRenderEffect, Directive, ElementRef, inject, input } from '@angular/core'
import { cardName, cardPicture, type CardFace } from './cards'

/** The picture of a card. It is read out by the card's name, whatever place its text gives to it: "Hero card". */
@Directive({
  selector: 'img[appCard]',
  host: {
    '[src]': 'cardPicture(appCard())',
    '[attr.aria-label]': 'cardName(appCard())',
    '(load)': 'hideOld()',
    '(error)': 'hideOld()',
  },
})
export class CardDirective {
  readonly appCard = input.required<CardFace>()
  private readonly picture = inject<ElementRef<HTMLImageElement>>(ElementRef).nativeElement

  protected readonly cardName = cardName
  protected readonly cardPicture = cardPicture

  constructor() {
    afterRenderEffect(() => {
      this.appCard()
      this.hideOld()
    })
  }

  /** Until a picture is there, the browser shows the one before. It must not stand for another card. */
  protected hideOld(): void {
    this.picture.style.opacity = this.picture.complete ? '' : '0'
  }
}
