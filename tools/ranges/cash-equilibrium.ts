import type { SeatName } from '../../src/core/seats'
import { ALL_HANDS, type RangeKey } from '../../src/core/starting-hands'
import { CALL, Decision, RAISE } from './decision'
import { against, equityOf, type Opposition } from './equity'
import { flopValuesFor, sharesOfFlop, type FlopValues, type PotKind } from './flop-value'
import { betOf, blindOf, deadMoney, rakeOf, stackOf, type GameName } from './games'
import {
  ALL_COMBOS,
  combosIn,
  COMBOS_OF_ANOTHER,
  HAND_COUNT,
  NOTHING,
  part,
  perHand,
  type PerHand,
  type Range,
} from './hands'
import { isSuited, isWheelAce, LINES, neverRising, offsuitTwin } from './lines'
import { NODES, OPENERS, playOf, seatsBehind, type Answer } from './nodes'

/** Early openers settle late: after 400 rounds the first seat still opens 19 %, from 1600 on 11 %. */
const ROUNDS = 1600

/** From other seats a call is so rare that it is left out. */
const COLD_CALLERS: readonly SeatName[] = ['CO', 'BTN', 'BB']

/** What the players behind do to one who answers an open: estimates, for pots of three weren't solved. */
const BEHIND = {
  /** The chance that one of them 4-bets a 3-bet cold. */
  coldFourBet: 0.022,
  /** How often they 3-bet over a call, as a part of how often they 3-bet the open alone. */
  squeeze: 0.9,
  /** What a squeeze costs the caller, as a part of his call. */
  lostToSqueeze: 0.9,
  /** How often the big blind comes along, as a multiple of his calls against the open alone, and at most. */
  overcall: 1.2,
  mostOvercalls: 0.9,
  /** How much of what a hand is worth beyond its equity is left against two. */
  offsetAgainstTwo: 0.8,
}

/** Who goes all-in over a cold 4-bet, and against what. */
const PREMIUM: Range = perHand(hand => (['AA', 'KK', 'QQ', 'AKs', 'AKo'].includes(ALL_HANDS[hand]) ? 1 : 0))

const same = (value: number): PerHand => perHand(() => value)
/** Whoever will face a raise expects his best answer to it. With his average one, early opens come out too tight. */
const best = ([first, ...others]: readonly PerHand[]): PerHand =>
  perHand(hand => others.reduce((most, value) => Math.max(most, value[hand]), first[hand]))

/** A part of the opponent's range, and what each hand wins when it meets it. */
type Reply = [by: Opposition, value: PerHand]

/** What a bet wins: those who don't reply fold. */
const betting = (field: Opposition, whenTheyFold: number, ...replies: Reply[]): PerHand =>
  perHand(hand => {
    const all = field.combos[hand]
    if (all <= 0) return whenTheyFold
    let folds = all
    let won = 0
    for (const [by, value] of replies) {
      folds -= by.combos[hand]
      won += by.combos[hand] * value[hand]
    }
    return (won + folds * whenTheyFold) / all
  })

/** An opener and one player who may answer him, when everybody else has folded. */
class Duel {
  readonly versusOpen = new Decision(0.6, 0.3, 0.1)
  private readonly versus3Bet = new Decision(0.6, 0.3, 0.1)
  private readonly versus4Bet = new Decision(0.6, 0.3, 0.1)
  private readonly versus5Bet = new Decision(0.5, 0.5)

  /** How often the other answers the open, as each hand of the opener sees it, and what the opener wins by that. */
  answered = same(0)
  won = same(0)

  private readonly dead: number
  private readonly open: number
  private readonly threeBet: number
  private readonly fourBet: number
  private readonly flops: Readonly<Record<PotKind, FlopValues>>

  constructor(
    private readonly game: GameName,
    opener: SeatName,
    readonly other: SeatName,
  ) {
    this.dead = deadMoney(game, opener, other)
    this.open = betOf(game, 2, opener, other)
    this.threeBet = betOf(game, 3, opener, other)
    this.fourBet = betOf(game, 4, opener, other)
    this.flops = {
      single: flopValuesFor(game, 'single', opener, other),
      threeBet: flopValuesFor(game, 'threeBet', opener, other),
      fourBet: flopValuesFor(game, 'fourBet', opener, other),
    }
  }

  /** One round, from the last bet back to the first: each decision learns from what the later ones win. */
  play(opens: Opposition, behind: readonly Duel[], round: number): void {
    const { open, threeBet, fourBet, dead } = this
    const calls = against(this.versusOpen.frequencies[CALL])
    const threeBets = against(this.versusOpen.frequencies[RAISE])
    const callsOf3Bet = against(part(opens.range, this.versus3Bet.frequencies[CALL]))
    const fourBets = against(part(opens.range, this.versus3Bet.frequencies[RAISE]))
    const callsOf4Bet = against(part(threeBets.range, this.versus4Bet.frequencies[CALL]))
    const fiveBets = against(part(threeBets.range, this.versus4Bet.frequencies[RAISE]))

    const singlePot = this.seeFlop('single', open, opens, calls)
    const threeBetPot = this.seeFlop('threeBet', threeBet, callsOf3Bet, threeBets)
    const fourBetPot = this.seeFlop('fourBet', fourBet, fourBets, callsOf4Bet)

    const versus5Bet = [same(-fourBet), this.showDown(fiveBets)]
    this.versus5Bet.learn(versus5Bet, round)
    const callsOf5Bet = against(part(fourBets.range, this.versus5Bet.frequencies[CALL]))

    const fiveBet = betting(fourBets, fourBet + dead, [callsOf5Bet, this.showDown(callsOf5Bet)])
    const versus4Bet = [same(-threeBet), fourBetPot.other, fiveBet]
    this.versus4Bet.learn(versus4Bet, round)

    const replies: Reply[] = [
      [callsOf4Bet, fourBetPot.opener],
      [fiveBets, best(versus5Bet)],
    ]
    const versus3Bet = [same(-open), threeBetPot.opener, betting(threeBets, threeBet + dead, ...replies)]
    this.versus3Bet.learn(versus3Bet, round)

    const versusRaise = best(versus3Bet)
    this.answered = perHand(hand => (calls.combos[hand] + threeBets.combos[hand]) / COMBOS_OF_ANOTHER)
    this.won = perHand(
      hand =>
        (calls.combos[hand] * singlePot.opener[hand] + threeBets.combos[hand] * versusRaise[hand]) / COMBOS_OF_ANOTHER,
    )

    const raise = betting(opens, open + dead, [callsOf3Bet, threeBetPot.other], [fourBets, best(versus4Bet)])
    const answers = [
      same(-blindOf(this.other)),
      COLD_CALLERS.includes(this.other) ? this.callBeforeOthers(singlePot.other, opens, behind) : undefined,
      this.raiseBeforeOthers(raise, behind.length),
    ]
    this.versusOpen.learn(answers, round)
  }

  private seeFlop(
    kind: PotKind,
    bet: number,
    opener: Opposition,
    other: Opposition,
  ): Record<'opener' | 'other', PerHand> {
    const shares = sharesOfFlop(opener, other, this.flops[kind])
    const pot = 2 * bet + this.dead
    return {
      opener: perHand(hand => shares.opener[hand] * pot - bet),
      other: perHand(hand => shares.other[hand] * pot - bet),
    }
  }

  /** All-in against a range. */
  private showDown(range: Opposition): PerHand {
    const stack = stackOf(this.game)
    const pot = 2 * stack + this.dead - rakeOf(this.game)
    const equity = equityOf(range)
    return perHand(hand => equity[hand] * pot - stack)
  }

  private callBeforeOthers(alone: PerHand, opens: Opposition, behind: readonly Duel[]): PerHand {
    if (behind.length === 0) return alone
    const oftenOf = (duel: Duel, action: number) => combosIn(duel.versusOpen.frequencies[action]) / ALL_COMBOS
    const unsqueezed = behind.reduce((chance, duel) => chance * (1 - BEHIND.squeeze * oftenOf(duel, RAISE)), 1)
    const joined = Math.min(BEHIND.mostOvercalls, BEHIND.overcall * oftenOf(behind.at(-1)!, CALL))
    const pot = 3 * this.open + Math.max(0, this.dead - blindOf('BB'))
    const { offset } = this.flops.single.other
    return equityOf(opens).map((equity, hand) => {
      const share = equity / (equity + 2 * (1 - equity)) + BEHIND.offsetAgainstTwo * offset[hand]
      const againstTwo = Math.max(0, share) * pot - this.open
      const called = (1 - joined) * alone[hand] + joined * againstTwo
      return unsqueezed * called - (1 - unsqueezed) * BEHIND.lostToSqueeze * this.open
    })
  }

  private raiseBeforeOthers(alone: PerHand, behind: number): PerHand {
    const fourBet = 1 - (1 - BEHIND.coldFourBet) ** behind
    const allIn = this.showDown(against(PREMIUM))
    return perHand(hand => (1 - fourBet) * alone[hand] + fourBet * Math.max(-this.threeBet, allIn[hand]))
  }
}

/** An opener's whole game: he meets the players behind him one after another. */
class Opening {
  readonly duels: readonly Duel[]
  private readonly decision = new Decision(0.7, 0.3)
  private readonly stolen: number

  constructor(
    game: GameName,
    private readonly opener: SeatName,
  ) {
    this.duels = seatsBehind(opener).map(other => new Duel(game, opener, other))
    this.stolen = deadMoney(game, opener)
  }

  get range(): Range {
    return this.decision.averages[1]
  }

  solve(): void {
    for (let round = 0; round < ROUNDS; round++) this.play(round)
  }

  private play(round: number): void {
    const opens = against(this.decision.frequencies[1])
    this.duels.forEach((duel, place) => duel.play(opens, this.duels.slice(place + 1), round))
    const open = perHand(hand => {
      let unanswered = 1
      let won = 0
      for (const duel of this.duels) {
        won += unanswered * duel.won[hand]
        unanswered *= 1 - duel.answered[hand]
      }
      return won + unanswered * this.stolen
    })
    this.decision.learn([same(-blindOf(this.opener)), open], round)
  }
}

/** Each opener's range, no hand in it less often than in that of the seat before. */
function widening(openings: readonly Opening[]): Range[] {
  const ranges = openings.map(({ range }) => range.slice())
  for (let hand = 0; hand < HAND_COUNT; hand++) {
    const fromTheLast = neverRising(ranges.map(range => range[hand]).reverse())
    ranges.forEach((range, place) => (range[hand] = fromTheLast[ranges.length - 1 - place]))
  }
  return ranges
}

/** What the equilibrium does less often is noise, and what lacks less as well. */
const NOISE = 0.08
const withoutNoise = (frequency: number, most: number): number =>
  frequency < NOISE ? 0 : frequency > most - NOISE ? most : frequency

/** No worse kicker is played more often than a better one, and nothing offsuit more often than the same ranks suited. */
function tidied(answer: Answer): Answer {
  const all = playOf(answer)
  const smooth = all.slice()
  for (const line of LINES) {
    for (const hands of [line.filter(hand => !isWheelAce(hand)), line.filter(isWheelAce)]) {
      neverRising(hands.map(hand => all[hand])).forEach((frequency, place) => (smooth[hands[place]] = frequency))
    }
  }
  const play = perHand(hand => withoutNoise(Math.max(smooth[hand], isSuited(hand) ? smooth[offsuitTwin(hand)] : 0), 1))
  const raise = perHand(hand => {
    const raised = all[hand] > 0 ? answer.raise[hand] / all[hand] : 0
    return withoutNoise(play[hand] * raised, play[hand])
  })
  return { raise, call: perHand(hand => play[hand] - raise[hand]) }
}

/** The opens of a cash game and the answers to them, by the name of the raise. */
export function solveCashGame(game: GameName): Map<RangeKey, Answer> {
  const openings = OPENERS.map(opener => new Opening(game, opener))
  for (const opening of openings) opening.solve()
  // The small blind has only one player left to fear, and is no part of the order.
  const ranges = [...widening(openings.slice(0, -1)), openings.at(-1)!.range]

  const answers = new Map<RangeKey, Answer>()
  for (const { bets, opener, answerer, raise } of NODES) {
    const place = OPENERS.indexOf(opener)
    const duel = openings[place].duels.find(({ other }) => other === answerer)
    if (bets === 1) answers.set(raise!, tidied({ raise: ranges[place], call: NOTHING }))
    if (bets === 2) answers.set(raise!, tidied(duel!.versusOpen.answer))
  }
  return answers
}
