import type { SeatName } from '../../src/core/seats'
import flopValues from './data/flop-values.json'
import { equityOf, type Opposition } from './equity'
import { ownOrBorrowed, isColdCaller, type GameName } from './games'
import { COMBOS, HAND_COUNT, perHand, type PerHand } from './hands'
import { OPENERS } from './nodes'
import { mix, neighbours, type Anchor } from './opener-scale'

export type PotKind = 'single' | 'threeBet' | 'fourBet'

/** What a postflop solver found for two players: first the opener's list, then the other's, hand by hand. */
interface SolvedFlop {
  /** The part of the pot that the house takes. */
  rake: number
  /** What a hand wins beyond its all-in equity, in thousandths of the pot. */
  offset: number[][]
  /** How often the hand was in the range, in percent of the most frequent one. */
  weight: number[][]
}

const SOLVED = flopValues as Record<string, SolvedFlop | undefined>

/**
 * What a hand gains when it is never in the range although it always was when the values were computed, in parts of the
 * pot: nobody expects it any more. Measured from one solution to the next as hands came into the ranges. Cold callers
 * have so few hands that any other one surprises most.
 */
const SURPRISE: Record<PotKind | 'coldCall', [opener: number, other: number]> = {
  single: [0.04, 0.04],
  coldCall: [0.04, 0.15],
  threeBet: [0.09, 0.09],
  fourBet: [0.08, 0.08],
}

interface PlayerValues {
  offset: PerHand
  weight: PerHand
  surprise: number
}

/** What the hands of two players are worth at the flop beyond their equity. */
export interface FlopValues {
  rake: number
  opener: PlayerValues
  other: PlayerValues
}

/**
 * Mixed from the openers that were solved. Flops against the button serve for everyone in position, those against the
 * big blind for both blinds where the small blind has none of his own.
 */
export function flopValuesFor(game: GameName, pot: PotKind, opener: SeatName, other: SeatName): FlopValues {
  const coldCaller = isColdCaller(other, opener)
  const standIn = coldCaller ? 'BTN' : 'BB'
  const anchors = ownOrBorrowed(game, source => {
    const solved = OPENERS.flatMap((seat): Anchor<SolvedFlop>[] => {
      const flop = SOLVED[`${source} ${pot} ${other}vs${seat}`] ?? SOLVED[`${source} ${pot} ${standIn}vs${seat}`]
      return flop && (seat === 'SB') === (opener === 'SB') ? [[seat, flop]] : []
    })
    return solved.length > 0 ? solved : undefined
  })!
  const { before, after, share } = neighbours(anchors, opener)
  const surprise = SURPRISE[pot === 'single' && coldCaller ? 'coldCall' : pot]
  const mixed = (list: 'offset' | 'weight', player: number, unit: number) =>
    perHand(hand => mix(before[list][player][hand] / unit, after[list][player][hand] / unit, share))
  const [ofOpener, ofOther] = surprise.map((surprise, player) => ({
    offset: mixed('offset', player, 1000),
    weight: mixed('weight', player, 100),
    surprise,
  }))
  return { rake: mix(before.rake, after.rake, share), opener: ofOpener, other: ofOther }
}

function uncorrectedShares(own: Opposition, faced: Opposition, { offset, weight, surprise }: PlayerValues): PerHand {
  const equity = equityOf(faced)
  const most = own.range.reduce((most, frequency) => Math.max(most, frequency), 0)
  return perHand(hand => {
    const expected = most > 0 ? own.range[hand] / most : 0
    return Math.max(0, equity[hand] + offset[hand] + surprise * (weight[hand] - expected))
  })
}

/**
 * The share of the pot that each hand of both players wins from the flop on. One correction for all of them makes both
 * together win the pot less the rake: otherwise both would gain from every hand that wasn't in a solved range.
 */
export function sharesOfFlop(
  opener: Opposition,
  other: Opposition,
  values: FlopValues,
): { opener: PerHand; other: PerHand } {
  const openers = uncorrectedShares(opener, other, values.opener)
  const others = uncorrectedShares(other, opener, values.other)
  let pots = 0
  let won = 0
  for (let hand = 0; hand < HAND_COUNT; hand++) {
    const openerPots = opener.range[hand] * COMBOS[hand] * other.combos[hand]
    const otherPots = other.range[hand] * COMBOS[hand] * opener.combos[hand]
    pots += openerPots
    won += openerPots * openers[hand] + otherPots * others[hand]
  }
  const correction = pots > 0 ? (1 - values.rake - won / pots) / 2 : 0
  return {
    opener: perHand(hand => Math.max(0, openers[hand] + correction)),
    other: perHand(hand => Math.max(0, others[hand] + correction)),
  }
}
