import { Directive, input } from '@angular/core'
import { cardName, cardPicture, type CardFace } from './cards'

/** The picture of a card. It is read out by the card's name, whatever place its text gives to it: "Hero card". */
@Directive({
  selector: 'img[appCard]',
  host: { '[src]': 'cardPicture(appCard())', '[attr.aria-label]': 'cardName(appCard())' },
})
export class CardDirective {
  readonly appCard = input.required<CardFace>()

  protected readonly cardName = cardName
  protected readonly cardPicture = cardPicture
}
