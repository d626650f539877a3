import { PlayerAction, PlayerRole } from '../../core/actions'
import { getBetSize, isAllInAction } from '../../strategy/action-helpers'
import type { ActionSequenceEntry } from '../../strategy/action-sequence'
import { actionToText, BIG_BLIND, percentOf, type Cents } from './amounts'

const { Call, Check, Fold } = PlayerAction

const otherRole = (role: PlayerRole): PlayerRole => (role === PlayerRole.Hero ? PlayerRole.Villain : PlayerRole.Hero)

/** Raises in percent of what the other player has in front; or, where that is nothing, a bet. */
const RAISES: Partial<Record<PlayerAction, { percent: number; bet: (pot: Cents) => Cents }>> = {
  [PlayerAction.Raise3x]: { percent: 300, bet: pot => percentOf(pot, 33) },
  [PlayerAction.Raise2_5bb]: { percent: 250, bet: () => 25 },
  [PlayerAction.Raise5x]: { percent: 500, bet: () => 50 },
}

function betTo(action: PlayerAction, pot: Cents, faced: Cents): Cents {
  const raise = RAISES[action]
  if (raise) return faced > 0 ? percentOf(faced, raise.percent) : raise.bet(pot)
  return isAllInAction(action) ? 3 * pot : percentOf(pot, getBetSize(action))
}

/** A street's lines. `names` are those of the hero and the villain. */
export function processPostflopActions(
  entries: readonly ActionSequenceEntry[],
  names: Readonly<Record<PlayerRole, string>>,
  potBefore: Cents,
): string[] {
  const inFront = { [PlayerRole.Hero]: 0, [PlayerRole.Villain]: 0 }
  let pot = potBefore
  return entries.map(({ actor, action }) => {
    const before = inFront[actor]
    const faced = inFront[otherRole(actor)]
    if (action === Call) inFront[actor] = faced
    else if (action !== Fold && action !== Check) inFront[actor] = Math.max(betTo(action, pot, faced), BIG_BLIND)
    const paid = inFront[actor] - before
    pot += paid
    return `${names[actor]}: ${actionToText(action, { paid, to: inFront[actor], faced })}`
  })
}

/** The pot that the next street starts with. Its rule is simpler than that of the lines: a raise hardly adds to it. */
export function calculateStreetPotSize(entries: readonly ActionSequenceEntry[], potBefore: Cents): Cents {
  const inFront = { [PlayerRole.Hero]: 0, [PlayerRole.Villain]: 0 }
  return entries.reduce((pot, { actor, action }) => {
    if (action === Fold || action === Check) return pot
    const faced = inFront[otherRole(actor)]
    const added =
      action === Call ? faced - inFront[actor] : isAllInAction(action) ? 3 * pot : percentOf(pot, getBetSize(action))
    inFront[actor] = action === Call ? faced : added
    return pot + added
  }, potBefore)
}
