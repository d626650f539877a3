import type { SeatName } from '../../src/core/seats'
import { against, equityOf } from './equity'
import { blindOf, deadMoney, stackOf, type GameName } from './games'
import { COMBOS_OF_ANOTHER, HAND_COUNT, perHand, type PerHand, type Range } from './hands'
import { LINES } from './lines'
import { seatsBehind } from './nodes'

/** After so many rounds the averages of nine players stand still. */
const ROUNDS = 3000
/** What is rarer in the averages is a trace of early rounds, and what lacks less as well. */
const TRACE = 0.1
/** So close to breaking even, in big blinds, a hand is played at least as often as the next worse one: no holes. */
const EVEN = 0.03

/** A range as another player meets it: the chance that he meets it at all, and the equity against it. */
interface Encounter {
  chance: PerHand
  equity: PerHand
}

function encounter(range: Range): Encounter {
  const met = against(range)
  return { chance: met.combos.map(combos => combos / COMBOS_OF_ANOTHER), equity: equityOf(met) }
}

/** The share of a pot of three, from the equities against each of the others. */
const threeWay = (one: number, other: number): number =>
  one > 0 && other > 0 ? 1 / (1 + (1 - one) / one + (1 - other) / other) : 0

interface Player {
  /** The average of all rounds. The best answer of a single round flickers where a hand breaks even. */
  range: Range
  /** What being all-in wins over folding, in big blinds. */
  gain: PerHand
}

const startWith = (frequency: number): Player => ({ range: perHand(() => frequency), gain: perHand(() => 0) })

function settle({ range, gain }: Player): Range {
  const settled = range.map(frequency => (frequency < TRACE ? 0 : frequency > 1 - TRACE ? 1 : frequency))
  for (const line of LINES) {
    for (let place = line.length - 2; place >= 0; place--) {
      const [hand, worse] = line.slice(place, place + 2)
      if (gain[hand] > -EVEN) settled[hand] = Math.max(settled[hand], settled[worse])
    }
  }
  return settled
}

/**
 * The opener is all-in or out. Each player behind him calls or folds, and one more may call behind the first. In every
 * round of this fictitious play each range takes a step towards its best answer to the others.
 */
export function solvePushOrFold(game: GameName, opener: SeatName): { push: Range; calls: Map<SeatName, Range> } {
  const behind = seatsBehind(opener)
  const stack = stackOf(game)
  const price = (seat: SeatName) => stack - blindOf(seat)
  const potOf = (...callers: SeatName[]) => (1 + callers.length) * stack + deadMoney(game, opener, ...callers)
  const pots = behind.map(caller => potOf(caller))
  const potsOfThree = behind.map(caller => behind.map(next => potOf(caller, next)))

  const push = startWith(0.5)
  const calls = behind.map(() => startWith(0.2))
  /** Behind the call of the seat before. */
  const overcalls = behind.map(() => startWith(0.05))

  for (let round = 1; round <= ROUNDS; round++) {
    const pushed = encounter(push.range)
    const called = calls.map(({ range }) => encounter(range))
    const overcalled = overcalls.map(({ range }) => encounter(range))

    /** What a player wins who is all-in with one other, when the first caller sits at this place behind the opener. */
    const result = (hand: number, equity: number, caller: number, paid: number): number => {
      let alone = 1
      let won = 0
      for (let next = caller + 1; next < behind.length; next++) {
        const chance = overcalled[next].chance[hand]
        won += alone * chance * (threeWay(equity, overcalled[next].equity[hand]) * potsOfThree[caller][next] - paid)
        alone *= 1 - chance
      }
      return won + alone * (equity * pots[caller] - paid)
    }

    for (let hand = 0; hand < HAND_COUNT; hand++) {
      let uncalled = 1
      let gain = 0
      behind.forEach((seat, caller) => {
        const { chance, equity } = called[caller]
        gain += uncalled * chance[hand] * result(hand, equity[hand], caller, price(opener))
        uncalled *= 1 - chance[hand]
        calls[caller].gain[hand] = result(hand, pushed.equity[hand], caller, price(seat))
        if (caller === 0) return
        const share = threeWay(pushed.equity[hand], called[caller - 1].equity[hand])
        overcalls[caller].gain[hand] = share * potsOfThree[caller - 1][caller] - price(seat)
      })
      push.gain[hand] = gain + uncalled * deadMoney(game)
    }

    const step = 2 / (round + 2)
    for (const { range, gain } of [push, ...calls, ...overcalls]) {
      for (let hand = 0; hand < HAND_COUNT; hand++) range[hand] += step * ((gain[hand] > 0 ? 1 : 0) - range[hand])
    }
  }
  return {
    push: settle(push),
    calls: new Map(behind.map((seat, place) => [seat, settle(calls[place])])),
  }
}
