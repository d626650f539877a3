import { BoardTexture } from '../../core/board-texture'
import { getHandTypeName, HandClass } from '../../core/hand-classes'
import { handClassRange, RangeRequirement } from '../hand-class-ranges'
import type { GameplanChart } from '../required-range'

/** Some hand classes by name, as a paragraph of the panels. */
export interface RangeList {
  tier: RangeRequirement
  title: string
  names: readonly string[]
  /** A plus before the names of a list that only adds to those above it. */
  lead?: string
  /** Told in place of an empty list. */
  none: string
}

const DRAWS: readonly HandClass[] = [
  HandClass.FlushDrawToNuts,
  HandClass.ComboDraw,
  HandClass.PairPlusDraw,
  HandClass.FlushDrawNotToNuts,
  HandClass.OpenEndedStraightDraw,
  HandClass.Gutshot,
  HandClass.BackdoorFlushDrawToNuts,
]

/** Classes that share a name are told once. */
const namesOf = (classes: readonly HandClass[]): string[] => [...new Set(classes.map(getHandTypeName))]

const without = (names: readonly string[], others: readonly string[]): string[] =>
  names.filter(name => !others.includes(name))

export interface RangeNames {
  bet: string[]
  raise: string[]
  /** Only the hands that don't raise. */
  call: string[]
}

/** The names of a range's hands. On the river there is nothing left to draw to. */
export function rangeNames(tier: RangeRequirement, texture: BoardTexture, onRiver = false): RangeNames {
  const range = handClassRange(tier, texture)
  const [bet, raise, call] = [range.bet, range.raise, range.call].map(classes =>
    namesOf(onRiver ? classes.filter(handClass => !DRAWS.includes(handClass)) : classes),
  )
  return { bet, raise, call: without(call, raise) }
}

/** Which part of the range a hand belongs to. */
export function membership(chart: GameplanChart, { bet, raise, call }: RangeNames, handType: string): string {
  if (chart === 'noBet') {
    return bet.includes(handType)
      ? 'It is part of your betting range.'
      : 'Your hand is not part of the recommended betting range.'
  }
  if (raise.includes(handType)) return 'It is part of your raising range.'
  return call.includes(handType)
    ? 'It is part of your calling range.'
    : 'Your hand is not part of the recommended raising or calling range.'
}

/** What a tier bets, or what it raises and calls. */
export function listsOfCell(chart: GameplanChart, tier: RangeRequirement, names: RangeNames): RangeList[] {
  const list = (title: string, names: string[]): RangeList => ({
    tier,
    title: `${tier} ${title}`,
    names,
    none: 'is empty in this specific spot according to the defined ranges.',
  })
  if (chart === 'noBet') return [list('Betting Range', names.bet)]
  const lists = [list('Raising Range', names.raise), list('Calling Range', names.call)]
  return names.raise.length > 0 ? lists : lists.reverse()
}

/** The tiers from the strongest hands on. Tight+ stands there for each board that has hands of its own. */
const TIERS: readonly { tier: RangeRequirement; texture: BoardTexture; on?: string }[] = [
  ...[BoardTexture.ThreePairedCards, BoardTexture.FourFlushCards, BoardTexture.FourStraightCards].map(texture => ({
    tier: RangeRequirement.TightPlus,
    texture,
    on: ` (on ${texture})`,
  })),
  ...[RangeRequirement.Tight, RangeRequirement.Loose, RangeRequirement.LoosePlus].map(tier => ({
    tier,
    texture: BoardTexture.HighCard,
  })),
]

/** Every tier with the names that none before it has. */
function growingLists(title: string, part: 'bet' | 'raise'): RangeList[] {
  const shown: string[] = []
  return TIERS.map(({ tier, texture, on = '' }, index) => {
    const names = without(rangeNames(tier, texture)[part], shown)
    shown.push(...names)
    return {
      tier,
      title: `${tier} ${title}${on}`,
      names,
      lead: index > 0 ? '+' : '',
      none: '(No new additions beyond previous tiers).',
    }
  })
}

/** Only the hands that go on and don't raise, each tier for itself. */
const callOnlyLists = (): RangeList[] =>
  TIERS.map(({ tier, texture, on = '' }) => ({
    tier,
    title: `${tier} Call-only${on}`,
    names: rangeNames(tier, texture).call,
    none: '(None).',
  }))

export interface TierGroup {
  legend: string
  lists: RangeList[]
}

/** Every tier of a chart, for the overview. */
export function tierGroups(chart: GameplanChart): TierGroup[] {
  if (chart === 'noBet') {
    const legend = 'Each row adds hand classes. Earlier ones are included.'
    return [{ legend, lists: growingLists('Betting Range', 'bet') }]
  }
  return [
    {
      legend: 'Raise rows add new hand classes. Earlier ones are included.',
      lists: growingLists('Raising Range', 'raise'),
    },
    { legend: 'Call-only: Hands good enough to continue but not raise.', lists: callOnlyLists() },
  ]
}
