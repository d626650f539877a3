import type { PlayerAction } from '../core/actions'
import type { HandClass } from '../core/hand-classes'
import { keepCombos, type RangeEntry } from '../core/starting-hands'
import { isAllInAction, isBetAction, isBetOrRaiseAction, isRaiseAction } from './action-helpers'
import { classifyCombos } from './combo-classes'
import { decide, type GameplanSpot } from './gameplan'

const isAggressive = (action: PlayerAction): boolean => isBetOrRaiseAction(action) || isAllInAction(action)

/** Whether the planned action explains the one that was taken. Sizes don't matter, and an all-in is a size. */
function explains(planned: PlayerAction, taken: PlayerAction): boolean {
  if (isAllInAction(planned) || isAllInAction(taken)) return isAggressive(planned) && isAggressive(taken)
  if (isBetAction(taken)) return isBetAction(planned)
  return isRaiseAction(taken) ? isRaiseAction(planned) : planned === taken
}

/** What is left of a range: the combos with which the gameplan would have done what the villain did. */
export function filterRange(range: readonly RangeEntry[], spot: GameplanSpot, taken: PlayerAction): RangeEntry[] {
  const classOf = classifyCombos(spot.board)
  const answers = new Map<HandClass, boolean>()
  const wouldDoIt = (handClass: HandClass): boolean => {
    const answer = answers.get(handClass) ?? explains(decide(spot, handClass).action, taken)
    answers.set(handClass, answer)
    return answer
  }
  return range.map(entry => keepCombos(entry, combo => wouldDoIt(classOf(combo))))
}
