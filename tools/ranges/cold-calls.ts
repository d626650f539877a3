import { combosIn, perHand, type PerHand } from './hands'
import { preference } from './indifference'
import { neverRising, PAIRS } from './lines'
import { playOf, type Answer } from './nodes'
import { ofSize } from './search'

/** From 99 down a pair never gains more by raising than the next better one. */
const SMALL_PAIRS = PAIRS.slice(5)

/**
 * In position the equilibrium hardly ever calls an open, for a call wins it little less than a raise. Players do call
 * there. This leaves what is played as it is and lets those hands call that gain least by raising.
 */
export function withColdCalls(answer: Answer, raisingGains: PerHand, pot: number, raisedPart: number): Answer {
  const play = playOf(answer)
  const gains = raisingGains.slice()
  neverRising(SMALL_PAIRS.map(hand => gains[hand])).forEach((gain, place) => (gains[SMALL_PAIRS[place]] = gain))
  const raise = ofSize(raisedPart * combosIn(play), combosIn, shift => {
    const raised = preference(
      gains.map(gain => gain + shift),
      pot,
    )
    return perHand(hand => play[hand] * raised[hand])
  })
  return { raise, call: perHand(hand => play[hand] - raise[hand]) }
}
