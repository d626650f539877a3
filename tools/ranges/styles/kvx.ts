import type { StartingHandKey } from '../../../src/core/starting-hands'
import { parseRange } from '../charts'
import { KVX_BIG_BLIND } from '../data/given'
import { COMBOS, handNumber, perHand, type Range } from '../hands'
import { LINES, neverRising, PAIRS } from '../lines'
import { playOf, type Answer } from '../nodes'
import { takeAllIns, takeBest, type Question, type Style } from './style'

/** Among hands of equal frequency the stronger one goes first. */
const STRENGTH = 0.01
/** So often played, a hand may call even if the mixed strategy only ever raises it. */
const OFTEN_PLAYED = 0.6

/** A folded hand between two neighbours that are played is played like them. */
function withoutHoles({ raise, call }: Answer): Answer {
  for (const line of LINES) {
    for (let place = 1; place < line.length - 1; place++) {
      const [better, hand, worse] = line.slice(place - 1, place + 2)
      const plays = (hand: number) => raise[hand] + call[hand] > 0
      if (plays(hand) || !plays(better) || !plays(worse)) continue
      const action = call[better] || call[worse] ? call : raise
      action[hand] = 1
    }
  }
  return { raise, call }
}

const TENS_AND_SMALLER = PAIRS.slice(PAIRS.indexOf(handNumber('TT')))

/**
 * How often hands raise. Facing an open, no pair below jacks does so more often than a better one: 99 would raise where
 * TT calls.
 */
function raisesInOrder({ node, mixed }: Question): Range {
  const raises = mixed.raise.slice()
  if (node.bets !== 2) return raises
  const inOrder = neverRising(TENS_AND_SMALLER.map(pair => raises[pair]))
  inOrder.forEach((often, place) => (raises[TENS_AND_SMALLER[place]] = often))
  return raises
}

/** One clear action for each hand: the most frequent raises and then the most frequent calls, as many as are mixed. */
export const kvx: Style = question => {
  const { node, height, mixed, raises, calls, strength } = question
  if (mixed.isAllIn) return takeAllIns(question)
  const play = playOf(mixed)
  const raised = raisesInOrder(question)
  const raise = takeBest(
    raises,
    height,
    hand => raised[hand] + STRENGTH * strength[hand],
    hand => raised[hand] > 0,
  )
  const call = takeBest(
    calls,
    height,
    hand => play[hand] + STRENGTH * strength[hand],
    hand => raise[hand] === 0 && (mixed.call[hand] > 0 || play[hand] > OFTEN_PLAYED),
  )
  return node.height ? { raise, call } : withoutHoles({ raise, call })
}

const BIG_BLIND_ORDER = (KVX_BIG_BLIND.threeBetOrder.split(' ') as StartingHandKey[]).map(handNumber)

/** Each hand of the order that brings the total nearer. */
function bigBlindThreeBets(total: number): Range {
  const range = perHand(() => 0)
  let combos = 0
  for (const hand of BIG_BLIND_ORDER) {
    const after = combos + COMBOS[hand]
    if (Math.abs(after - total) > Math.abs(combos - total)) continue
    range[hand] = 1
    combos = after
  }
  return range
}

/** In cash games the big blind 3-bets by an order of his own, with suited connectors and small aces as bluffs. */
export const kvxCash: Style = question => {
  const { node, mixed, raises, calls, strength } = question
  if (node.bets !== 2 || node.hero !== 'BB') return kvx(question)
  const raise = node.opener === 'BTN' ? parseRange(KVX_BIG_BLIND.versusButton) : bigBlindThreeBets(raises)
  const play = playOf(mixed)
  const score = (hand: number) => play[hand] + STRENGTH * strength[hand]
  const call = perHand(() => 0)
  let combos = 0
  for (const hand of [...play.keys()]
    .filter(hand => !raise[hand] && play[hand] > 0)
    .sort((one, other) => score(other) - score(one))) {
    if (combos + COMBOS[hand] / 2 > calls) break
    call[hand] = 1
    combos += COMBOS[hand]
  }
  return withoutHoles({ raise, call })
}
