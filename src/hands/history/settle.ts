import { roundChips } from '../../core/preflop-sizes'
import type { SeatName } from '../../core/seats'
import { potOf, uncalledBet } from '../../table/chips'
import { seatsOf, type Hand } from '../hand'
import { showdownOf } from '../showdown'
import { playersLeft } from './play-out'

/** Of every pot that sees a flop. */
const RAKE = 0.045

/** Where the chips of a played hand go. Together they are all that was put in. */
export interface Settlement {
  uncalled: number
  total: number
  rake: number
  collected: ReadonlyMap<SeatName, number>
}

/** Equal hands share the pot. */
function winnersOf(hand: Hand): SeatName[] {
  if (hand.ending === 'fold') return playersLeft(hand)
  const { heroPosition, villainPosition } = hand
  const { winner } = showdownOf(hand)
  if (winner === 'split') return [heroPosition, villainPosition]
  return [winner === 'hero' ? heroPosition : villainPosition]
}

export function settle(hand: Hand): Settlement {
  const seats = seatsOf(hand)
  const uncalled = uncalledBet(seats)
  const total = roundChips(potOf(seats, 0) - uncalled)
  const rake = hand.streets.length > 1 ? roundChips(total * RAKE) : 0

  const won = roundChips(total - rake)
  const winners = winnersOf(hand)
  const share = roundChips(won / winners.length)
  const collected = new Map(winners.map((seat, place) => [seat, place === 0 ? share : roundChips(won - share)]))
  return { uncalled, total, rake, collected }
}
