import { PlayerAction } from '../../core/actions'
import { isAllInAction, isRaiseAction } from '../../strategy/action-helpers'

/** Money of the exported table, whose big blind is 10. */
export type Cents = number

export const SMALL_BLIND: Cents = 5
export const BIG_BLIND: Cents = 10

export const dollars = (amount: Cents): string => `$${(amount / 100).toFixed(2)}`

export const percentOf = (amount: Cents, percent: number): Cents => Math.round((amount * percent) / 100)

/** What an action does to the money in front of its player. */
export interface Payment {
  paid: Cents
  /** All that he then has in front. */
  to: Cents
  /** The bet that he answered. */
  faced: Cents
}

const VERBS: Partial<Record<PlayerAction, string>> = {
  [PlayerAction.Fold]: 'folds',
  [PlayerAction.Check]: 'checks',
  [PlayerAction.Call]: 'calls',
}

export function actionToText(action: PlayerAction, { paid, to, faced }: Payment): string {
  if (isAllInAction(action)) return `bets ${dollars(paid)} and is all-in`
  if (isRaiseAction(action)) return `raises ${dollars(to - faced)} to ${dollars(to)}`
  const verb = VERBS[action] ?? 'bets'
  return paid > 0 ? `${verb} ${dollars(paid)}` : verb
}
