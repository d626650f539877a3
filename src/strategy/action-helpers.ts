import { PlayerAction } from '../core/actions'

const {
  AllIn,
  Bet25,
  Bet33,
  Bet50,
  Bet66,
  Bet100,
  Bet130,
  Raise2_1x,
  Raise2_5bb,
  Raise2_7x,
  Raise3bb,
  Raise3x,
  Raise5x,
} = PlayerAction

interface BetSize {
  text: string
  /** A bet in shares of the pot, a raise in multiples of what stands. */
  multiplier: number
  /** What it weighs in the count of bets in the pot, before rounding. A raise weighs half its whole multiple. */
  fraction: number
  /** The size as a whole number, 0 where it isn't one. */
  size: number
}

type BetSizes = ReadonlyMap<PlayerAction, BetSize>

// prettier-ignore
const BETS: BetSizes = new Map([
  [Bet25,  { text: 'Bet 25%',  multiplier: 0.25, fraction: 0.25, size: 25 }],
  [Bet33,  { text: 'Bet 33%',  multiplier: 0.33, fraction: 0.33, size: 33 }],
  [Bet50,  { text: 'Bet 50%',  multiplier: 0.5,  fraction: 0.5,  size: 50 }],
  [Bet66,  { text: 'Bet 66%',  multiplier: 0.66, fraction: 0.66, size: 66 }],
  [Bet100, { text: 'Bet 100%', multiplier: 1,    fraction: 1,    size: 100 }],
  [Bet130, { text: 'Bet 130%', multiplier: 1.3,  fraction: 1.3,  size: 130 }],
])

// prettier-ignore
const RAISES: BetSizes = new Map([
  [Raise2_1x,  { text: 'Raise 2.1x',  multiplier: 2.1, fraction: 1,   size: 0 }],
  [Raise2_5bb, { text: 'Raise 2.5bb', multiplier: 2.5, fraction: 1,   size: 0 }],
  [Raise2_7x,  { text: 'Raise 2.7x',  multiplier: 2.7, fraction: 1,   size: 0 }],
  [Raise3bb,   { text: 'Raise 3bb',   multiplier: 3,   fraction: 1.5, size: 0 }],
  [Raise3x,    { text: 'Raise 3x',    multiplier: 3,   fraction: 1.5, size: 3 }],
  [Raise5x,    { text: 'Raise 5x',    multiplier: 5,   fraction: 2.5, size: 5 }],
])

const OTHER_TEXTS: ReadonlyMap<PlayerAction, string> = new Map([
  [PlayerAction.Check, 'Check'],
  [PlayerAction.Call, 'Call'],
  [PlayerAction.Fold, 'Fold'],
  [AllIn, 'All In'],
])

const sizeOf = (action: PlayerAction): BetSize | undefined => BETS.get(action) ?? RAISES.get(action)

export const isBetAction = (action: PlayerAction): boolean => BETS.has(action)
export const isRaiseAction = (action: PlayerAction): boolean => RAISES.has(action)
/** An all-in is neither: its size depends on the stack. */
export const isBetOrRaiseAction = (action: PlayerAction): boolean => BETS.has(action) || RAISES.has(action)
export const isAllInAction = (action: PlayerAction): boolean => action === AllIn

export const getBetFraction = (action: PlayerAction): number => sizeOf(action)?.fraction ?? 0
/** Only tests call this. */
export const getBetSize = (action: PlayerAction): number => sizeOf(action)?.size ?? 0
export const getBetActionMultiplier = (action: PlayerAction): number | undefined => BETS.get(action)?.multiplier
export const getRaiseActionMultiplier = (action: PlayerAction): number | undefined => RAISES.get(action)?.multiplier

/** Small, medium, big and very large bets, as the count of bets in the pot knows them. */
export function convertFractionToBetCount(fraction: number): number {
  if (fraction <= 0.5) return 0.5
  if (fraction <= 1) return 1
  return fraction <= 1.5 ? 1.5 : 2
}

/** The name of an action on every screen; empty while there is none. */
export const convertActionToString = (action: PlayerAction): string =>
  sizeOf(action)?.text ?? OTHER_TEXTS.get(action) ?? ''
