import type { BetCount } from '../../src/core/spots'
import type { RangeKey } from '../../src/core/starting-hands'
import { solveCashGame } from './cash-equilibrium'
import { chartsFor } from './charts'
import { against, equityOf } from './equity'
import { betOf, deadMoney, isCash, rakeOf, stackOf, type GameName } from './games'
import { combosIn, EVERYTHING, NOTHING, perHand, type Range } from './hands'
import { preference } from './indifference'
import { isSuited, isWheelAce, LINES, neverRising, offsuitTwin } from './lines'
import { NODES, OPENERS, playOf, type Answer, type PreflopNode } from './nodes'
import { solvePushOrFold } from './push-or-fold'
import { drawToTotals, totalsFor } from './totals'

/** A node's answer, by hands that get there. */
export interface MixedAnswer extends Answer {
  /** The only question is whether to be all-in: computed, and not drawn to a total. */
  isAllIn?: true
}

/** How a game is played, every decision mixed as it comes. */
export interface MixedStrategy {
  answers: ReadonlyMap<PreflopNode, MixedAnswer>
  /** By all hands: what is left of them when the action is taken. */
  ranges: ReadonlyMap<RangeKey, Range>
}

/**
 * The equilibrium is weak where many small errors about the players behind add up, and no flops were solved for the
 * first three seats. There, and in tournaments, charts written by hand serve.
 */
function restsOnCharts(game: GameName, { bets, opener }: PreflopNode): boolean {
  return !isCash(game) || opener.startsWith('EP') || (bets !== 2 && (opener === 'LJ' || opener === 'HJ'))
}

/** What the equilibrium does less often is noise, and what lacks less as well. */
const NOISE = 0.08
const withoutNoise = (frequency: number, most = 1): number =>
  frequency < NOISE ? 0 : frequency > most - NOISE ? most : frequency

/**
 * An answer of the equilibrium, tidied. Before anybody has raised a better kicker is played at least as often as a worse
 * one, and a suited hand as often as the same ranks offsuit.
 */
function tidied(answer: Answer, { height }: PreflopNode): Answer {
  let play = playOf(answer)
  const raised = play.map((frequency, hand) => (frequency > 0 ? answer.raise[hand] / frequency : 0))
  if (!height) {
    for (const line of LINES) {
      for (const part of [line.filter(hand => !isWheelAce(hand)), line.filter(isWheelAce)]) {
        neverRising(part.map(hand => play[hand])).forEach((frequency, place) => (play[part[place]] = frequency))
      }
    }
    play = perHand(hand => (isSuited(hand) ? Math.max(play[hand], play[offsuitTwin(hand)]) : play[hand]))
  }
  const tidy = play.map(frequency => withoutNoise(frequency))
  const raise = tidy.map((frequency, hand) => withoutNoise(frequency * raised[hand], frequency))
  return { raise, call: perHand(hand => tidy[hand] - raise[hand]) }
}

/** A call that wins next to nothing more than folding is not made, and one that clearly wins is always made. */
const NEARLY_PURE = 0.06

function callAllIn(game: GameName, { bets, opener, answerer }: PreflopNode, faced: Range): MixedAnswer {
  const pot = 2 * stackOf(game) + deadMoney(game, opener, answerer)
  const toCall = stackOf(game) - betOf(game, (bets - 1) as BetCount, opener, answerer)
  const gain = equityOf(against(faced)).map(equity => equity * (pot - rakeOf(game)) - toCall)
  const call = preference(gain, pot).map(often => (often < NEARLY_PURE ? 0 : often > 1 - NEARLY_PURE ? 1 : often))
  return { raise: NOTHING, call: combosIn(faced) > 0 ? call : NOTHING, isAllIn: true }
}

const NO_ANSWER: MixedAnswer = { raise: NOTHING, call: NOTHING }

/** How a node is answered, from the hands that get there and the range faced there. */
type Answering = (node: PreflopNode, height: Range, faced: Range) => MixedAnswer

/** For stacks so short that an open is all-in. */
function pushOrFold(game: GameName): Answering {
  const solutions = new Map(OPENERS.map(opener => [opener, solvePushOrFold(game, opener)]))
  return ({ bets, hero, opener }) => {
    const { push, calls } = solutions.get(opener)!
    if (bets === 1) return { raise: push, call: NOTHING, isAllIn: true }
    const call = bets === 2 && calls.get(hero)
    return call ? { raise: NOTHING, call, isAllIn: true } : NO_ANSWER
  }
}

function deepPlay(game: GameName): Answering {
  const equilibrium = isCash(game) ? solveCashGame(game) : undefined
  return (node, height, faced) => {
    const { bets, opener, answerer } = node
    if (bets > 1 && betOf(game, (bets - 1) as BetCount, opener, answerer) === stackOf(game)) return NO_ANSWER
    if (betOf(game, bets, opener, answerer) === stackOf(game)) return callAllIn(game, node, faced)
    const solved = restsOnCharts(game, node) ? undefined : tidied(equilibrium!.get(node.raise!)!, node)
    const charts = solved ? { before: solved, after: solved, share: 1 } : chartsFor(game, node)
    return drawToTotals(charts, height, totalsFor(game, node))
  }
}

export function solveGame(game: GameName): MixedStrategy {
  const answers = new Map<PreflopNode, MixedAnswer>()
  const ranges = new Map<RangeKey, Range>()
  const answering = betOf(game, 2, 'BTN', 'BB') === stackOf(game) ? pushOrFold(game) : deepPlay(game)
  for (const node of NODES) {
    const height = node.height ? ranges.get(node.height)! : EVERYTHING
    const answer = answering(node, height, node.faced ? ranges.get(node.faced)! : EVERYTHING)
    answers.set(node, answer)
    if (node.raise)
      ranges.set(
        node.raise,
        perHand(hand => answer.raise[hand] * height[hand]),
      )
    ranges.set(
      node.call,
      perHand(hand => answer.call[hand] * height[hand]),
    )
  }
  return { answers, ranges }
}
