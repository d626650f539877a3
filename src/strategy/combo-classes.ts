import { getFirstCard, getSecondCard, type CardId, type ComboId } from '../core/cards'
import { identifyHandType } from '../core/classify-hand'
import type { HandClass } from '../core/hand-classes'

/**
 * The hand classes of a whole range on one board. A suit only counts where a flush can still come of it, so most combos
 * of a starting hand are the same hand, and only one of them is classed.
 */
export function classifyCombos(board: readonly CardId[]): (combo: ComboId) => HandClass {
  const classes = new Map<string, HandClass>()
  const onBoard = (suit: string) => board.filter(card => card[0] === suit).length
  const suits: Readonly<Record<string, number>> = { c: onBoard('c'), d: onBoard('d'), h: onBoard('h'), s: onBoard('s') }

  return combo => {
    const [first, second] = [getFirstCard(combo), getSecondCard(combo)]
    const suited = first[0] === second[0]
    // Three of a suit on the flop, four on the turn, five on the river.
    const counts = (card: string) => suits[card[0]] + (suited ? 2 : 1) >= board.length
    const key = `${counts(first) ? first : first.slice(1)},${counts(second) ? second : second.slice(1)}`
    let handClass = classes.get(key)
    if (handClass === undefined) classes.set(key, (handClass = identifyHandType([first, second], board)))
    return handClass
  }
}
