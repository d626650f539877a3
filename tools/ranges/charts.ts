import { isInPosition, type SeatName } from '../../src/core/seats'
import { ALL_HANDS, type RangeKey, type StartingHandKey } from '../../src/core/starting-hands'
import { CHARTS, type Chart } from './data/charts'
import { ownOrBorrowed, type GameName } from './games'
import { perHand, type Range } from './hands'
import { NODES, type Answer, type PreflopNode } from './nodes'
import { neighbours, type Anchor, type Neighbours } from './opener-scale'

const RANKS = 'AKQJT98765432'

/** A range as it is written in a chart. */
export function parseRange(text: string): Range {
  const range = perHand(() => 0)
  for (const token of text.split(' ')) {
    const [, high, low, kind, plus, lastHigh, lastLow, frequency] =
      /^(.)(.)([so]?)(?:(\+)|-(.)(.)[so]?)?(?::([\d.]+))?$/.exec(token) ?? []
    if (!high) throw new Error(`"${token}" is no part of a range`)
    const pair = high === low
    const best = pair ? 0 : RANKS.indexOf(high) + 1
    const start = RANKS.indexOf(low)
    const end = plus ? best : lastHigh ? RANKS.indexOf(lastLow) : start
    for (let place = Math.min(start, end); place <= Math.max(start, end); place++) {
      const hand = (pair ? RANKS[place] : high) + RANKS[place] + kind
      range[ALL_HANDS.indexOf(hand as StartingHandKey)] = Number(frequency ?? 1)
    }
  }
  return range
}

function answerIn({ raise, play = raise }: Chart): Answer {
  const raised = parseRange(raise)
  const played = parseRange(play)
  return { raise: raised, call: perHand(hand => Math.max(0, played[hand] - raised[hand])) }
}

/** Charts for a player who faces an open. Those at the end serve where the first for the same opener is missing. */
const VERSUS_OPEN: Partial<Record<SeatName, RangeKey[]>> = {
  BB: ['3BetBBvsEP1', '3BetBBvsLJ', '3BetBBvsCO', '3BetBBvsBTN'],
  SB: ['3BetSBvsEP1', '3BetSBvsLJ', '3BetSBvsBTN'],
  BTN: ['3BetBTNvsEP1', '3BetBTNvsLJ', '3BetBTNvsCO'],
}
const VERSUS_OPEN_FROM_OTHER_SEATS = ['3BetHJvsEP1', '3BetBTNvsEP1', '3BetHJvsLJ', '3BetBTNvsLJ', '3BetBTNvsCO']

/** The charts that may serve a node, by opener from the earliest on. */
function candidatesFor({ bets, hero, opener, answerer, raise }: PreflopNode): RangeKey[] {
  if (opener === 'SB') return [raise!]
  if (bets === 1) return ['OpenEP1', 'OpenLJ', 'OpenCO', 'OpenBTN']
  if (bets === 2) return VERSUS_OPEN[hero] ?? VERSUS_OPEN_FROM_OTHER_SEATS
  const heroInPosition = isInPosition(hero, hero === opener ? answerer : opener)
  if (bets === 3) return heroInPosition ? ['4BetLJvsBB', '4BetBTNvsBB'] : ['4BetLJvsHJ', '4BetLJvsBTN', '4BetCOvsBTN']
  return heroInPosition ? ['5BetBTNvsCO'] : ['5BetBBvsBTN']
}

const OPENER_OF = new Map(NODES.map(({ raise, opener }) => [raise, opener]))

/** The two charts whose openers lie on either side of the node's. */
export function chartsFor(game: GameName, node: PreflopNode): Neighbours<Answer> {
  const anchors = ownOrBorrowed(game, source => {
    const charts = new Map<SeatName, Chart>()
    for (const key of candidatesFor(node)) {
      const chart = CHARTS[source]?.[key]
      const opener = OPENER_OF.get(key)!
      if (chart && !charts.has(opener)) charts.set(opener, chart)
    }
    return charts.size > 0 ? [...charts] : undefined
  })
  if (!anchors) throw new Error(`No chart serves ${node.raise} in ${game}`)
  return neighbours(
    anchors.map(([opener, chart]): Anchor<Answer> => [opener, answerIn(chart)]),
    node.opener,
  )
}
