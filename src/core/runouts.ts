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

/** A full board, and how many there are that a range can't tell from it. */
export interface Runout {
  board: readonly CardNumber[]
  times: number
}

const suitOf = (card: CardNumber): number => Math.floor(card / 13)

/**
 * Every full board that a board can become, for ranges that hold their hands in all suits alike. Two boards that differ
 * only in suits that didn't lie there before are the same to them, and the first stands for both.
 */
export function runoutsForRanges(board: readonly CardNumber[]): Runout[] {
  const runoutOf = new Map<number, Runout>()
  const known = [...new Set(board.map(suitOf))]
  for (const full of runouts(board, deckWithout(board))) {
    const suits = [...known]
    let name = 0
    for (const card of full.slice(board.length).sort((one, other) => (one % 13) - (other % 13))) {
      if (!suits.includes(suitOf(card))) suits.push(suitOf(card))
      name = 52 * name + 13 * suits.indexOf(suitOf(card)) + (card % 13)
    }
    const runout = runoutOf.get(name)
    if (runout) runout.times++
    else runoutOf.set(name, { board: full, times: 1 })
  }
  return [...runoutOf.values()]
}
