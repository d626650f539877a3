import type { SeatName } from '../../src/core/seats'
import { ALL_HANDS, type RangeKey } from '../../src/core/starting-hands'
import { withColdCalls } from './cold-calls'
import type { Totals } from './data/totals'
import { CALL, Decision, RAISE, type Values } from './decision'
import { against, equityOf, type Opposition } from './equity'
import { flopValuesFor, sharesOfFlop, type FlopValues, type PotKind } from './flop-value'
import { betOf, blindOf, deadMoney, isColdCaller, rakeOf, stackOf, type GameName } from './games'
import { ALL_COMBOS, combosIn, COMBOS_OF_ANOTHER, HAND_COUNT, perHand, type PerHand, type Range } from './hands'
import { neverRising } from './lines'
import { NODES, OPENERS, seatsBehind, type Answer } from './nodes'
import { totalsFor } from './totals'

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

const times = (range: Range, part: Range): Range => perHand(hand => range[hand] * part[hand])
const same = (value: number): PerHand => perHand(() => value)
/** Whoever will face a raise expects his best answer to it, not his average one: otherwise early opens come out too tight. */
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

type Learn = (decision: Decision, values: Values) => void

/** An opener and one player who may answer him, when everybody else has folded. */
class Duel {
  readonly versusOpen = new Decision(0.6, 0.3, 0.1)
  readonly versus3Bet = new Decision(0.6, 0.3, 0.1)
  readonly versus4Bet = new Decision(0.6, 0.3, 0.1)
  private readonly versus5Bet = new Decision(0.5, 0.5)

  /** How often the other answers the open, as each hand of the opener sees it, and what the opener wins by that. */
  answered = same(0)
  won = same(0)
  /** What the other's answers to the open win him. */
  answers: Values = []
  /** After a call of the open. */
  readonly pot: number

  private readonly dead: number
  private readonly open: number
  private readonly threeBet: number
  private readonly fourBet: number
  private readonly flops: Readonly<Record<PotKind, FlopValues>>

  constructor(
    private readonly game: GameName,
    private readonly opener: SeatName,
    readonly other: SeatName,
  ) {
    this.dead = deadMoney(game, opener, other)
    this.open = betOf(game, 2, opener, other)
    this.threeBet = betOf(game, 3, opener, other)
    this.fourBet = betOf(game, 4, opener, other)
    this.pot = 2 * this.open + this.dead
    this.flops = {
      single: flopValuesFor(game, 'single', opener, other),
      threeBet: flopValuesFor(game, 'threeBet', opener, other),
      fourBet: flopValuesFor(game, 'fourBet', opener, other),
    }
  }

  /** One round, from the last bet back to the first: each decision learns from what the later ones win. */
  play(opens: Opposition, behind: readonly Duel[], learn: Learn): void {
    const { open, threeBet, fourBet, dead } = this
    const calls = against(this.versusOpen.frequencies[CALL])
    const threeBets = against(this.versusOpen.frequencies[RAISE])
    const callsOf3Bet = against(times(opens.range, this.versus3Bet.frequencies[CALL]))
    const fourBets = against(times(opens.range, this.versus3Bet.frequencies[RAISE]))
    const callsOf4Bet = against(times(threeBets.range, this.versus4Bet.frequencies[CALL]))
    const fiveBets = against(times(threeBets.range, this.versus4Bet.frequencies[RAISE]))

    const singlePot = this.seeFlop('single', open, opens, calls)
    const threeBetPot = this.seeFlop('threeBet', threeBet, callsOf3Bet, threeBets)
    const fourBetPot = this.seeFlop('fourBet', fourBet, fourBets, callsOf4Bet)

    const versus5Bet = [same(-fourBet), this.showDown(fiveBets)]
    learn(this.versus5Bet, versus5Bet)
    const callsOf5Bet = against(times(fourBets.range, this.versus5Bet.frequencies[CALL]))

    const fiveBet = betting(fourBets, fourBet + dead, [callsOf5Bet, this.showDown(callsOf5Bet)])
    const versus4Bet = [same(-threeBet), fourBetPot.other, fiveBet]
    learn(this.versus4Bet, versus4Bet)

    const replies: Reply[] = [
      [callsOf4Bet, fourBetPot.opener],
      [fiveBets, best(versus5Bet)],
    ]
    const versus3Bet = [same(-open), threeBetPot.opener, betting(threeBets, threeBet + dead, ...replies)]
    learn(this.versus3Bet, versus3Bet)

    const versusRaise = best(versus3Bet)
    this.answered = perHand(hand => (calls.combos[hand] + threeBets.combos[hand]) / COMBOS_OF_ANOTHER)
    this.won = perHand(
      hand =>
        (calls.combos[hand] * singlePot.opener[hand] + threeBets.combos[hand] * versusRaise[hand]) / COMBOS_OF_ANOTHER,
    )

    const raise = betting(opens, open + dead, [callsOf3Bet, threeBetPot.other], [fourBets, best(versus4Bet)])
    this.answers = [
      same(-blindOf(this.other)),
      COLD_CALLERS.includes(this.other) ? this.callBeforeOthers(singlePot.other, opens, behind) : undefined,
      this.raiseBeforeOthers(raise, behind.length),
    ]
    learn(this.versusOpen, this.answers)
  }

  /** In position the calls are chosen anew. */
  answerToOpen({ raise, call }: Totals): Answer {
    const [, callWins, raiseWins] = this.answers
    const { answer } = this.versusOpen
    if (!callWins || !raiseWins || !isColdCaller(this.other, this.opener) || call === 0) return answer
    return withColdCalls(
      answer,
      perHand(hand => raiseWins[hand] - callWins[hand]),
      this.pot,
      raise / (raise + call),
    )
  }

  settle(): void {
    for (const decision of [this.versusOpen, this.versus3Bet, this.versus4Bet, this.versus5Bet]) decision.settle()
  }

  private seeFlop(
    kind: PotKind,
    bet: number,
    opener: Opposition,
    other: Opposition,
  ): Record<'opener' | 'other', PerHand> {
    const shares = sharesOfFlop(opener, other, this.flops[kind])
    const pot = 2 * bet + this.dead
    const result = (share: number) => share * pot - bet
    return { opener: shares.opener.map(result), other: shares.other.map(result) }
  }

  /** All-in against a range. */
  private showDown(range: Opposition): PerHand {
    const stack = stackOf(this.game)
    return equityOf(range).map(equity => equity * (2 * stack + this.dead - rakeOf(this.game)) - stack)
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
    return alone.map((value, hand) => (1 - fourBet) * value + fourBet * Math.max(-this.threeBet, allIn[hand]))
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
    return this.decision.frequencies[1]
  }

  solve(): void {
    for (let round = 0; round < ROUNDS; round++) this.play((decision, values) => decision.learn(values, round))
    this.decision.settle()
    for (const duel of this.duels) duel.settle()
    this.play(() => undefined)
  }

  private play(learn: Learn): void {
    const opens = against(this.range)
    this.duels.forEach((duel, place) => duel.play(opens, this.duels.slice(place + 1), learn))
    const open = perHand(hand => {
      let unanswered = 1
      let won = 0
      for (const duel of this.duels) {
        won += unanswered * duel.won[hand]
        unanswered *= 1 - duel.answered[hand]
      }
      return won + unanswered * this.stolen
    })
    learn(this.decision, [same(-blindOf(this.opener)), open])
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

/** The answers to a cash game's nodes up to the 4-bet, by the name of the raise. */
export function solveCashGame(game: GameName): Map<RangeKey, Answer> {
  const openings = OPENERS.map(opener => new Opening(game, opener))
  for (const opening of openings) opening.solve()
  /** The small blind, alone against one player, is no wider or tighter than the button by rule. */
  const ranges = [...widening(openings.slice(0, -1)), openings.at(-1)!.range]

  const answers = new Map<RangeKey, Answer>()
  for (const node of NODES) {
    const place = OPENERS.indexOf(node.opener)
    const duel = openings[place].duels.find(({ other }) => other === node.answerer)
    if (!node.raise) continue
    if (!duel) answers.set(node.raise, { raise: ranges[place], call: perHand(() => 0) })
    else if (node.bets === 2) answers.set(node.raise, duel.answerToOpen(totalsFor(game, node)))
    else answers.set(node.raise, (node.bets === 3 ? duel.versus3Bet : duel.versus4Bet).answer)
  }
  return answers
}
