import type { CardNumber } from './cards'

const DECK: readonly CardNumber[] = Array.from({ length: 52 }, (_, card) => card)

/** The cards that are left. Fails when one is given twice, or is none. */
export function deckWithout(...known: (readonly CardNumber[])[]): CardNumber[] {
  const cards = known.flat()
  const deck = DECK.filter(card => !cards.includes(card))
  if (deck.length + cards.length !== DECK.length) throw new Error('No equity: a card is unknown or dealt twice.')
  return deck
}

/** Every full board that a flop, a turn or a river can become with cards of a deck. */
export function runouts(board: readonly CardNumber[], deck: readonly CardNumber[]): CardNumber[][] {
  switch (board.length) {
    case 3:
      return deck.flatMap((turn, place) => deck.slice(place + 1).map(river => [...board, turn, river]))
    case 4:
      return deck.map(river => [...board, river])
    case 5:
      return [[...board]]
    default:
      throw new Error(`No equity: a board has three to five cards, not ${board.length}.`)
  }
}
