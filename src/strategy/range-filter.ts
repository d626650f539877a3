import { PlayerAction } from '../core/actions'
import { getHandTypeName, type HandClass } from '../core/hand-classes'
import { keepCombos, type RangeEntry } from '../core/starting-hands'
import { isAllInAction, isBetAction, isBetOrRaiseAction, isRaiseAction } from './action-helpers'
import { identifyStreet } from './action-sequence'
import { classifyCombos } from './combo-classes'
import { decide, type GameplanSpot } from './gameplan'

const isAggressive = (action: PlayerAction): boolean => isBetOrRaiseAction(action) || isAllInAction(action)

/** Whether the planned action explains the one that was taken. Sizes don't matter, and an all-in is a size. */
function explains(planned: PlayerAction, taken: PlayerAction): boolean {
  if (isAllInAction(planned) || isAllInAction(taken)) return isAggressive(planned) && isAggressive(taken)
  if (isBetAction(taken)) return isBetAction(planned)
  return isRaiseAction(taken) ? isRaiseAction(planned) : planned === taken
}

interface Tally {
  planned: PlayerAction
  kept: number
  removed: number
}

/** What is left of a range: the combos with which the gameplan would have done what the villain did. */
export function filterRange(range: readonly RangeEntry[], spot: GameplanSpot, taken: PlayerAction): RangeEntry[] {
  const classOf = classifyCombos(spot.board)
  const plans = new Map<HandClass, PlayerAction>()
  const planFor = (handClass: HandClass): PlayerAction => {
    const plan = plans.get(handClass) ?? decide(spot, handClass).action
    plans.set(handClass, plan)
    return plan
  }

  const tallies = new Map<string, Tally>()
  const left = range.map(entry =>
    keepCombos(entry, combo => {
      const handClass = classOf(combo)
      const planned = planFor(handClass)
      const keep = explains(planned, taken)
      const name = getHandTypeName(handClass)
      const tally = tallies.get(name) ?? { planned, kept: 0, removed: 0 }
      tally[keep ? 'kept' : 'removed']++
      tallies.set(name, tally)
      return keep
    }),
  )
  logSummary(spot, taken, tallies)
  return left
}

const RULE = '─'.repeat(50)

function logSummary(spot: GameplanSpot, taken: PlayerAction, tallies: ReadonlyMap<string, Tally>): void {
  const sum = (part: 'kept' | 'removed') => [...tallies.values()].reduce((total, tally) => total + tally[part], 0)
  const [kept, removed] = [sum('kept'), sum('removed')]
  const verdict = (tally: Tally) => (tally.removed === 0 ? '✅ KEEP' : tally.kept === 0 ? '❌ REMOVE' : '⚠️ MIXED')
  const lines = [
    '',
    RULE,
    `📊 RANGE FILTER SUMMARY - ${identifyStreet(spot.board).toUpperCase()}`,
    RULE,
    `Villain Action: ${PlayerAction[taken]}`,
    `Board:          ${spot.board.join(' ')}`,
    `Board Texture:  ${spot.texture}`,
    `Bet Count:      ${kept + removed ? spot.betCount : 0}`,
    `Scenario:       ${spot.situation}`,
    RULE,
    'Hand Class Decisions:',
    ...[...tallies].map(
      ([name, tally]) =>
        `  ${verdict(tally)} ${name} → ${PlayerAction[tally.planned]} (${tally.kept} kept, ${tally.removed} removed)`,
    ),
    RULE,
    `Combos: ${kept + removed} → ${kept} (${removed} removed)`,
  ]
  for (const line of lines) console.log(line)
  if (kept === 0 && removed > 0) console.warn('⚠️ WARNING: Range became empty after filtering!')
  console.log(RULE)
  console.log('')
}
