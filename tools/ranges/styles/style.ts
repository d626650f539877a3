import { COMBOS, perHand, type PerHand, type Range } from '../hands'
import type { MixedAnswer } from '../mixed-strategy'
import { playOf, type Answer, type PreflopNode } from '../nodes'

/** What a style makes its answer from. */
export interface Question {
  node: PreflopNode
  /** How often each hand gets there in this style, by its own earlier raise. */
  height: Range
  mixed: MixedAnswer
  /** How many combos the mixed strategy would raise and call with this height. */
  raises: number
  calls: number
  /** The equity against the range faced, or against strong hands where nobody has opened. */
  strength: PerHand
}

/** The weights of a node's hands. Raise and call together never exceed the height. */
export type Style = (question: Question) => Answer

/** The hands of highest score, whole, until a total is met. One that just misses it is passed over for a smaller one. */
export function takeBest(
  total: number,
  height: Range,
  scoreOf: (hand: number) => number,
  may: (hand: number) => boolean,
): Range {
  const taken = perHand(() => 0)
  const hands = [...height.keys()].filter(hand => height[hand] > 0 && may(hand))
  let combos = 0
  for (const hand of hands.sort((one, other) => scoreOf(other) - scoreOf(one))) {
    const after = combos + COMBOS[hand] * height[hand]
    if (Math.abs(after - total) <= Math.abs(combos - total)) {
      taken[hand] = height[hand]
      combos = after
    } else if (after - total > 6) break
  }
  return taken
}

/** Where all-in is the only question, every hand that answers it with yes more often than not. */
export function takeAllIns({ node, height, mixed }: Question): Answer {
  const play = playOf(mixed).map((often, hand) => (often > 0.5 ? height[hand] : 0))
  const nothing = perHand(() => 0)
  return node.bets === 1 ? { raise: play, call: nothing } : { raise: nothing, call: play }
}
