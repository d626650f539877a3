import { cardPicture, type CardId } from '../core/cards'
import { painted } from '../platform/painted'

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

/** On a dead line a picture never comes. Nobody waits longer for one (in ms). */
const LONGEST_WAIT = 10_000

/** Settles when the cards on the screen's table can be seen, save those whose picture fails. */
export async function cardsShown(screen: Element): Promise<void> {
  const latest = performance.now() + LONGEST_WAIT
  const cards = () => [...screen.querySelectorAll<HTMLImageElement>('app-poker-table .card')]
  do await painted()
  while (cards().some(({ complete }) => !complete) && performance.now() < latest)
}
