import { PlayerAction } from '../core/actions'
import type { Street } from '../strategy/action-sequence'
import type { SeatAction, StreetRecord } from '../table/street'
import { BOARD_CARDS, type Hand } from './hand'

/** How much of a hand the player has seen. The hand itself may be further. */
export interface Moment {
  street: Street
  /** Actions shown of that street. */
  actions: number
  /** Cards shown of the board. */
  cards: number
  /** Decisions whose buttons have been up; the last one's still are. */
  decisions: number
  villainCards: boolean
  result: boolean
}

export interface Frame {
  /** Milliseconds from the deal or the answer. */
  at: number
  moment: Moment
  sound?: 'chip' | 'check' | 'cardDealt'
  opens?: 'answers' | 'NEXT' | 'next hand'
}

/** After an all-in the missing cards come at these times, whatever the speed. */
const RUNOUT: Readonly<Partial<Record<Street, readonly (readonly [Street, number])[]>>> = {
  preflop: [
    ['flop', 500],
    ['turn', 1200],
    ['river', 600],
  ],
  flop: [
    ['turn', 500],
    ['river', 600],
  ],
  turn: [['river', 500]],
}

/** Time to see what has just been shown. Only who wants no pauses at all gets none. */
const settle = (ms: number): number => (ms === 0 ? 0 : Math.max(ms, 150))

export function soundOf(action: PlayerAction): Frame['sound'] {
  if (action === PlayerAction.Fold) return undefined
  return action === PlayerAction.Check ? 'check' : 'chip'
}

/** What the player has seen of the betting. */
export function seenStreets({ streets }: Hand, { street, actions }: Moment): StreetRecord[] {
  const place = streets.findIndex(record => record.street === street)
  if (place < 0) return [...streets, { street, actions: [] }]
  return [...streets.slice(0, place), { street, actions: streets[place].actions.slice(0, actions) }]
}

/** Whether the player has seen how the betting ended the hand. */
export function isOver({ ending, streets }: Hand, { street, actions }: Moment): boolean {
  if (ending !== 'fold' && ending !== 'showdown') return false
  const last = streets[streets.length - 1]
  return street === last.street ? actions === last.actions.length : !streets.some(record => record.street === street)
}

/** Collects what is shown, in order. The clock stands at the last thing shown. */
class Reel {
  readonly frames: Frame[] = []
  private at = 0

  constructor(
    private readonly hand: Hand,
    private readonly step: number,
    private moment: Moment,
  ) {}

  private get unseen(): SeatAction[] {
    const record = this.hand.streets.find(({ street }) => street === this.moment.street)
    return record?.actions.slice(this.moment.actions) ?? []
  }

  private get onLastStreet(): boolean {
    return this.hand.streets[this.hand.streets.length - 1].street === this.moment.street
  }

  wait(ms: number): this {
    this.at += ms
    return this
  }

  show(seen: Partial<Moment>, rest: Pick<Frame, 'sound' | 'opens'> = {}): void {
    this.moment = { ...this.moment, ...seen }
    this.frames.push({ at: this.at, moment: this.moment, ...rest })
  }

  act({ action }: SeatAction, opens?: Frame['opens']): void {
    this.show({ actions: this.moment.actions + 1 }, { sound: soundOf(action), opens })
  }

  ask(): void {
    this.show({ decisions: this.hand.decisions.length }, { opens: 'answers' })
  }

  /** The next card or cards, the villain's opening action, then the hero's turn. */
  beginStreet(): void {
    const { streets, decisions } = this.hand
    const { street } = streets[streets.length - 1]
    const begun = { street, actions: 0, decisions: decisions.length }
    if (street === 'flop') {
      this.show(begun)
      for (const cards of [1, 2, 3]) this.wait(this.step).show({ cards }, { sound: 'cardDealt' })
    } else {
      this.show({ ...begun, cards: BOARD_CARDS[street] }, { sound: 'cardDealt' })
    }
    for (const action of this.unseen) this.wait(settle(this.step)).act(action)
    this.ask()
  }

  runOut(): void {
    this.show({ villainCards: true })
    for (const [street, pause] of RUNOUT[this.moment.street] ?? []) {
      this.wait(pause).show({ street, actions: 0, cards: BOARD_CARDS[street] }, { sound: 'cardDealt' })
    }
    this.wait(600).show({ result: true }, { opens: 'NEXT' })
  }

  opening(): void {
    this.show({})
    if (this.unseen.length > 0) {
      this.wait(100)
      for (const action of this.unseen) this.wait(this.step).act(action)
      if (this.step > 0) this.wait(50 + Math.max(100, 0.2 * this.step))
    }
    if (this.onLastStreet) this.ask()
    else this.beginStreet()
  }

  /** The others answer in turn, one a step. */
  afterPreflopAnswer(): void {
    const { ending } = this.hand
    const [hero, ...others] = this.unseen
    if (hero) this.act(hero)
    else this.show({})
    for (const action of others) this.wait(this.step).act(action)
    this.wait(this.step)
    if (ending === 'showdown') this.runOut()
    else if (ending) this.wait(others.length > 0 ? this.step : 0).show({}, { opens: 'next hand' })
    else if (this.onLastStreet) this.ask()
    else this.beginStreet()
  }

  /** The villain takes a little less than a step to reply, and none at all to call an all-in. */
  afterPostflopAnswer(): void {
    const { ending } = this.hand
    const [hero, reply] = this.unseen
    const callsAllIn = ending === 'showdown' && this.moment.street !== 'river'
    this.act(hero, ending === 'fold' ? 'NEXT' : undefined)
    if (reply) this.wait(callsAllIn ? 0 : settle(Math.min(this.step, 900))).act(reply)

    if (ending === 'fold') {
      this.wait(settle(this.step)).show({ villainCards: true })
    } else if (callsAllIn) {
      this.runOut()
    } else if (ending === 'showdown') {
      const shown = settle(this.step)
      this.wait(shown).show({ villainCards: true })
      this.wait(this.step + 300 - shown).show({ result: true }, { opens: 'NEXT' })
    } else if (!ending && this.onLastStreet) {
      this.ask()
    } else {
      this.wait(reply && this.step === 0 ? 150 : this.step)
      if (ending) this.show({}, { opens: 'next hand' })
      else this.beginStreet()
    }
  }

  /** The hero left the decision open. What closed the street is not shown by itself. */
  afterSkip(): void {
    this.moment = { ...this.moment, actions: this.moment.actions + this.unseen.length }
    if (this.hand.ending) this.runOut()
    else this.beginStreet()
  }
}

/** The table before anybody has acted. */
export const DEALT: Moment = {
  street: 'preflop',
  actions: 0,
  cards: 0,
  decisions: 1,
  villainCards: false,
  result: false,
}

/** From the deal to the hero's first decision. `step` is the time from one action to the next. */
export function opening(hand: Hand, step: number): Frame[] {
  const reel = new Reel(hand, step, DEALT)
  reel.opening()
  return reel.frames
}

/** From the hero's answer, given at `moment`, to the next rest. The first frame is his own action. */
export function afterAnswer(hand: Hand, moment: Moment, step: number): Frame[] {
  const reel = new Reel(hand, step, moment)
  if (moment.street === 'preflop') reel.afterPreflopAnswer()
  else reel.afterPostflopAnswer()
  return reel.frames
}

export function afterSkip(hand: Hand, moment: Moment, step: number): Frame[] {
  const reel = new Reel(hand, step, moment)
  reel.afterSkip()
  return reel.frames
}
