import type { SeatName } from './seats'
import { isOpener, type BetCount, type PreflopSpot } from './spots'
import type { RangeKey } from './starting-hands'

/**
 * The heads-up preflop lines that reach the flop: "u" is the user, "o" the opponent, each action with its seat.
 * The order is that of the hand-reading draw.
 */
export enum PostflopScenario {
  URaiseBTN_OCallBB = 'uRaiseBTN_oCallBB',
  URaiseCO_OCallBTN = 'uRaiseCO_oCallBTN',
  URaiseLJ_OCallBTN = 'uRaiseLJ_oCallBTN',
  URaiseSB_OCallBB = 'uRaiseSB_oCallBB',
  ORaiseLJ_UCallBTN = 'oRaiseLJ_uCallBTN',
  ORaiseCO_UCallBTN = 'oRaiseCO_uCallBTN',
  ORaiseBTN_UCallBB = 'oRaiseBTN_uCallBB',
  ORaiseSB_UCallBB = 'oRaiseSB_uCallBB',
  ORaiseLJ_URaiseBTN_OCallLJ = 'oRaiseLJ_uRaiseBTN_oCallLJ',
  ORaiseBTN_URaiseBB_OCallBTN = 'oRaiseBTN_uRaiseBB_oCallBTN',
  ORaiseCO_URaiseSB_OCallCO = 'oRaiseCO_uRaiseSB_oCallCO',
  ORaiseLJ_URaiseBB_OCallLJ = 'oRaiseLJ_uRaiseBB_oCallLJ',
  ORaiseCO_URaiseBTN_OCallCO = 'oRaiseCO_uRaiseBTN_oCallCO',
  URaiseBTN_ORaiseBB_UCallBTN = 'uRaiseBTN_oRaiseBB_uCallBTN',
  URaiseCO_ORaiseBB_UCallCO = 'uRaiseCO_oRaiseBB_uCallCO',
  URaiseHJ_ORaiseSB_UCallHJ = 'uRaiseHJ_oRaiseSB_uCallHJ',
  URaiseCO_ORaiseBTN_UCallCO = 'uRaiseCO_oRaiseBTN_uCallCO',
  URaiseBTN_ORaiseBB_URaiseBTN_OCallBB = 'uRaiseBTN_oRaiseBB_uRaiseBTN_oCallBB',
  URaiseSB_ORaiseBB_URaiseSB_OCallBB = 'uRaiseSB_oRaiseBB_uRaiseSB_oCallBB',
  ORaiseCO_URaiseBTN_ORaiseCO_UCallBTN = 'oRaiseCO_uRaiseBTN_oRaiseCO_uCallBTN',
  ORaiseBTN_URaiseBB_ORaiseBTN_UCallBB = 'oRaiseBTN_uRaiseBB_oRaiseBTN_uCallBB',
}

/** The last two only the postflop trainer's table knows. */
const LINES: readonly string[] = [...Object.values(PostflopScenario), 'oRaiseHJ_uCallCO', 'uRaiseHJ_oCallCO']

export interface LineAction {
  actor: 'u' | 'o'
  action: 'Raise' | 'Call'
  seat: SeatName
}

/** The actions of a postflop line, in order. Nothing for a line that isn't known. */
export function parseLine(line: string): LineAction[] | undefined {
  if (!LINES.includes(line)) return undefined
  return line.split('_').map(text => {
    const [, actor, action, seat] = /^(.)(Raise|Call)(.+)$/.exec(text)!
    return { actor, action, seat } as LineAction
  })
}

/** The raises before the hero's decision, taken in turns. */
export function raisesBefore({ bets, hero, opponent = hero }: PreflopSpot): LineAction[] {
  return Array.from({ length: bets - 1 }, (_, index) => {
    const byHero = isOpener((bets - index) as BetCount)
    return { actor: byHero ? 'u' : 'o', action: 'Raise', seat: byHero ? hero : opponent }
  })
}

/** A player's range is named after his last action before the flop. None for who has not raised, or called a raise. */
export function rangeAfter(actions: readonly LineAction[], actor: LineAction['actor']): RangeKey | undefined {
  const last = actions.findLastIndex(entry => entry.actor === actor)
  const raises = actions.slice(0, last + 1).filter(entry => entry.action === 'Raise').length
  if (raises === 0) return undefined
  const { action, seat } = actions[last]
  const other = actions.find(entry => entry.actor !== actor)?.seat
  if (action === 'Call') return raises === 1 ? `Call${seat}vs${other}` : `Call ${raises + 1}Bet${seat}vs${other}`
  return raises === 1 ? `Open${seat}` : `${raises + 1}Bet${seat}vs${other}`
}

export const getOpponentRangeHandreadingNew = (line: string): RangeKey | undefined =>
  rangeAfter(parseLine(line) ?? [], 'o')
export const getMyRangeHandreadingNew = (line: string): RangeKey | undefined => rangeAfter(parseLine(line) ?? [], 'u')
