import type { RangeKey, StartingHandKey } from '../../src/core/starting-hands'
import { GIVEN } from './data/given'
import { against, equityOf } from './equity'
import { isCash, type GameName } from './games'
import { ACES, combosIn, EVERYTHING, handNumber, KINGS, NOTHING, perHand, type PerHand, type Range } from './hands'
import { isWheelAce, LINES } from './lines'
import type { MixedStrategy } from './mixed-strategy'
import { NODES, OPENERS, type Answer, type PreflopNode } from './nodes'
import { gto } from './styles/gto'
import { kvx, kvxCash } from './styles/kvx'
import { pro } from './styles/pro'
import { simple } from './styles/simple'
import type { Style } from './styles/style'

export interface TablePlan {
  /** That of the file. */
  name: string
  game: GameName
  style: Style
  /** Lists only the hands that are played. */
  short?: true
}

export const TABLES: readonly TablePlan[] = [
  { name: 'cash_100_kvx', game: 'cash_default', style: kvxCash },
  { name: 'cash_100', game: 'cash_default', style: simple },
  { name: 'cash_100_pro', game: 'cash_default', style: pro },
  { name: 'cash_100_gto', game: 'cash_default', style: gto(9) },
  { name: 'cash_100_gto_2bb', game: 'cash_2bb', style: gto(9) },
  { name: 'cash_100_gto_3bb', game: 'cash_3bb', style: gto(9) },
  { name: 'mtt_100', game: 'mtt_100bb', style: kvx },
  { name: 'mtt_100_gto', game: 'mtt_100bb', style: gto(3), short: true },
  { name: 'mtt_40', game: 'mtt_40bb', style: kvx },
  { name: 'mtt_40_gto', game: 'mtt_40bb', style: gto(9) },
  { name: 'mtt_20', game: 'mtt_20bb', style: kvx },
  { name: 'mtt_20_gto', game: 'mtt_20bb', style: gto(2), short: true },
  { name: 'mtt_10', game: 'mtt_10bb', style: kvx },
  { name: 'mtt_10_gto', game: 'mtt_10bb', style: gto(2) },
  { name: 'mtt_5', game: 'mtt_5bb', style: kvx },
  { name: 'mtt_5_gto', game: 'mtt_5bb', style: gto(2) },
]

/** The equity against the best 35 % of hands, themselves ranked in this way. */
function strengthOfHands(): PerHand {
  let strength = equityOf(against(EVERYTHING))
  for (let ranking = 0; ranking < 4; ranking++) {
    const strong = perHand(() => 0)
    const ranked = [...strength.keys()].sort((one, other) => strength[other] - strength[one])
    for (const hand of ranked) {
      if (combosIn(strong) > STRONG_COMBOS) break
      strong[hand] = 1
    }
    strength = equityOf(against(strong))
  }
  return strength
}
const STRONG_COMBOS = 464

/** Fixed weights replace what the style made of them. The call gives way, so that as much is played as before. */
function putGiven(table: string, { bets, raise: key }: PreflopNode, { raise, call }: Answer): void {
  for (const [text, weight] of Object.entries(GIVEN[table]?.[key ?? ''] ?? {})) {
    const hand = handNumber(text as StartingHandKey)
    const play = raise[hand] + call[hand]
    raise[hand] = weight
    if (bets > 1) call[hand] = Math.max(0, Math.round((play - weight) * 1e9) / 1e9)
  }
}

/** How much less often than the next worse kicker a hand may be played. */
const LESS_THAN_WORSE = 0.3

/** Before anybody has raised, a hand that is played clearly less often than the next worse kicker does the same as it. */
function likeWorseKickers({ raise, call }: Answer): void {
  const play = (hand: number) => raise[hand] + call[hand]
  for (const line of LINES) {
    for (let place = line.length - 2; place >= 0; place--) {
      const [hand, worse] = line.slice(place, place + 2)
      const comparable = isWheelAce(hand) === isWheelAce(worse)
      const less = comparable && play(hand) < play(worse) - LESS_THAN_WORSE
      const hole = place > 0 && play(hand) < 0.05 && play(worse) > 0.9 && play(line[place - 1]) > 0.9
      if (!less && !hole) continue
      raise[hand] = raise[worse]
      call[hand] = call[worse]
    }
  }
}

/** Goes through the decisions in order, so that each builds on what this table's player would have raised before. */
export function fillTable({ name, game, style }: TablePlan, strategy: MixedStrategy): Map<RangeKey, Range> {
  const table = new Map<RangeKey, Range>([
    ['WideRange', EVERYTHING],
    ['EmptyRange', NOTHING],
  ])
  const strengthUnopened = strengthOfHands()
  const cash = isCash(game)
  for (const node of NODES) {
    const mixed = strategy.answers.get(node)!
    const height = node.height ? table.get(node.height)! : EVERYTHING
    const mixedHeight = node.height ? strategy.ranges.get(node.height)! : EVERYTHING
    const scale = combosIn(height) / (combosIn(mixedHeight) || 1)
    const faced = node.faced && strategy.ranges.get(node.faced)!
    const answer = style({
      node,
      height,
      mixed,
      raises: node.raise ? combosIn(strategy.ranges.get(node.raise)!) * scale : 0,
      calls: combosIn(strategy.ranges.get(node.call)!) * scale,
      strength: faced ? equityOf(against(faced)) : strengthUnopened,
    })
    if (cash && node.bets === 1 && node.hero !== 'SB') {
      const before = table.get(`Open${OPENERS[OPENERS.indexOf(node.hero) - 1]}`)
      if (before) answer.raise = perHand(hand => Math.max(answer.raise[hand], before[hand]))
    }
    putGiven(name, node, answer)
    if (cash) {
      for (const hand of [ACES, KINGS]) {
        if (answer.raise[hand] + answer.call[hand] < height[hand] - 0.03)
          answer.call[hand] = height[hand] - answer.raise[hand]
      }
      if (!node.height) likeWorseKickers(answer)
    }
    if (node.raise) table.set(node.raise, answer.raise)
    table.set(node.call, answer.call)
  }
  return table
}
