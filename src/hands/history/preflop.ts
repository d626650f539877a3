import { PlayerAction } from '../../core/actions'
import { seatsOfTable, type SeatName } from '../../core/seats'
import { isAllInAction, isBetOrRaiseAction } from '../../strategy/action-helpers'
import type { ActionSequenceEntry } from '../../strategy/action-sequence'
import { actionToText, BIG_BLIND, percentOf, SMALL_BLIND, type Cents } from './amounts'

const { Bet25, Bet33, Bet50, Bet66, Bet100, Call, Check, Fold } = PlayerAction
const { Raise2_1x, Raise2_5bb, Raise2_7x, Raise3bb, Raise3x, Raise5x } = PlayerAction

export const SEATS = seatsOfTable(6)

/** The seats whose turn comes between two others. From a seat to itself that is everybody else. */
function getPreflopPositionsBetween(from: SeatName, to: SeatName): SeatName[] {
  const next = SEATS.indexOf(from) + 1
  const round = [...SEATS.slice(next), ...SEATS.slice(0, next)]
  return round.slice(0, round.indexOf(to))
}

const isAggressive = (action: PlayerAction): boolean => isBetOrRaiseAction(action) || isAllInAction(action)

interface Turn {
  seat: SeatName
  action: PlayerAction
}

/**
 * A hand that stops at the hero's answer, told to the end of the betting: whoever has not answered the last raise
 * folds. Nobody raises a limp, and the big blind checks.
 */
export function completePreflopActionsForExport(entries: readonly ActionSequenceEntry[]): Turn[] {
  const turns: Turn[] = []
  const lastSeat = () => turns.at(-1)?.seat ?? 'BB'
  const hasFolded = (seat: SeatName) => turns.some(turn => turn.seat === seat && turn.action === Fold)
  const foldUpTo = (next: SeatName) => {
    const between = getPreflopPositionsBetween(lastSeat(), next).filter(seat => !hasFolded(seat))
    turns.push(...between.map(seat => ({ seat, action: Fold })))
  }

  for (const { position: seat, action } of entries) {
    foldUpTo(seat)
    turns.push({ seat, action })
  }
  const aggressor = entries.findLast(({ action }) => isAggressive(action))
  if (aggressor) {
    foldUpTo(aggressor.position)
  } else if (lastSeat() !== 'BB') {
    foldUpTo('BB')
    if (entries.some(({ action }) => action === Call)) turns.push({ seat: 'BB', action: Check })
  }
  return turns
}

/** What a raise comes to: as an open, then in percent of an open, and of any later raise. */
const RAISES: Readonly<Partial<Record<PlayerAction, readonly [open?: Cents, overOpen?: number, overRaise?: number]>>> =
  {
    [Raise2_5bb]: [25],
    [Raise3bb]: [30],
    [Raise3x]: [undefined, 300, 300],
    [Raise5x]: [50, 500, 500],
    [Raise2_1x]: [25, 250, 210],
    [Raise2_7x]: [35, 350, 270],
    [Bet25]: [25, 250, 210],
    [Bet33]: [30, 300, 300],
    [Bet50]: [35, 350, 270],
    [Bet66]: [40, 400, 400],
    [Bet100]: [50, 500, 500],
  }

function raiseTo(action: PlayerAction, seat: SeatName, raises: number, last: Cents): Cents {
  const [open, overOpen, overRaise] = RAISES[action] ?? []
  const percent = raises === 1 ? overOpen : overRaise
  if (raises === 0 && open) return open
  if (raises > 0 && percent) return percentOf(last, percent)
  return seat === 'SB' ? 30 : 25
}

export interface PlayedPreflop {
  lines: string[]
  pot: Cents
  /** What each seat has put in, blinds included. */
  paid: Readonly<Record<string, Cents>>
  folded: ReadonlySet<SeatName>
}

export function playPreflop(turns: readonly Turn[], names: Readonly<Record<string, string>>): PlayedPreflop {
  const paid: Record<string, Cents> = {
    ...Object.fromEntries(SEATS.map(seat => [seat, 0])),
    SB: SMALL_BLIND,
    BB: BIG_BLIND,
  }
  const folded = new Set<SeatName>()
  let pot = SMALL_BLIND + BIG_BLIND
  let bet = BIG_BLIND
  let raises = 0
  const lines = turns.map(({ seat, action }) => {
    const before = paid[seat]
    const faced = bet
    if (action === Fold) folded.add(seat)
    if (isAggressive(action)) paid[seat] = bet = raiseTo(action, seat, raises++, bet)
    if (action === Call) paid[seat] = Math.max(bet, before)
    const added = Math.max(paid[seat] - before, 0)
    pot += added
    return `${names[seat]}: ${actionToText(action, { paid: added, to: bet, faced })}`
  })
  return { lines, pot, paid, folded }
}
