import { continuesOnFlop, continuesWithInScenario } from '../core/draw-filter'
import { getOpponentRangeHandreadingNew } from '../core/postflop-lines'
import { keepCombos, rangeEntries, withoutCards } from '../core/starting-hands'
import { BOARD_CARDS } from '../hands/hand'
import { rangeOn, type VillainRange } from '../hands/villain-range'
import type { AssessHand } from './assess-hand'

/** What the opponent could hold, street by street: what the equities of the hand are counted against. */
export function opponentRanges({ record, hand }: AssessHand): VillainRange[] {
  const { scenario, board, yourCards } = record
  const filter = continuesWithInScenario(scenario)
  const flop = board.slice(0, 3)
  let range = withoutCards(rangeEntries(hand.rangeTable[getOpponentRangeHandreadingNew(scenario)!]), yourCards)
  return hand.streets.map(({ street }) => {
    const seen = board.slice(0, BOARD_CARDS[street])
    if (street === 'turn') range = range.map(entry => keepCombos(entry, combo => continuesOnFlop(flop, combo, filter)))
    range = withoutCards(range, seen)
    return rangeOn(street, range, seen)
  })
}
