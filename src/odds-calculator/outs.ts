import { CardSet } from '../core/card-set'
import { convertCardFormat, type CardId } from '../core/cards'
import { strengthOf } from '../core/hand-strength'
import { DECK } from './situation'

export interface Outs {
  /** Who is ahead. A tie counts for the hero. */
  currentBestHand: 'Hero' | 'Villain'
  /** The cards that put the other one ahead. A villain who is ahead also loses his lead to a tie. */
  outsCards: CardId[]
}

/** On a flop or turn. */
export function countOuts(hero: readonly CardId[], villain: readonly CardId[], board: readonly CardId[]): Outs {
  const strength = (...cards: CardId[]) => strengthOf(new CardSet(cards.map(convertCardFormat)))
  const heroLeads = (...next: CardId[]) =>
    strength(...board, ...next, ...hero) >= strength(...board, ...next, ...villain)
  const isAhead = heroLeads()
  const known = [...hero, ...villain, ...board]
  return {
    currentBestHand: isAhead ? 'Hero' : 'Villain',
    outsCards: DECK.filter(card => !known.includes(card) && heroLeads(card) !== isAhead),
  }
}
