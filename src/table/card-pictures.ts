import { cardPicture, type CardId } from '../core/cards'

/** As long as they are held here, the browser has them at hand. */
let pictures: readonly HTMLImageElement[] | undefined

/** Gets the pictures of all cards before they are dealt. Those already on the table go first. */
export function fetchPictures(cards: readonly CardId[]): void {
  pictures ??= cards.map(card => {
    const picture = new Image()
    picture.fetchPriority = 'low'
    picture.src = cardPicture(card)
    return picture
  })
}
