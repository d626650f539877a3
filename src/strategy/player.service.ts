import { inject, Injectable } from '@angular/core'
import { PlayerRole } from '../core/actions'
import { convertAcesTo14, getFirstCard, getSecondCard, type CardId } from '../core/cards'
import { continuesWithInScenario } from '../core/draw-filter'
import {
  ALL_HANDS,
  keepCombos,
  noHandsInRange,
  rangeEntries,
  type HandWeights,
  type RangeEntry,
  type RangeKey,
  type StartingHandKey,
} from '../core/starting-hands'
import { RangeService } from '../ranges/range.service'
import { identifyStreet } from './action-sequence'
import { readSpot, type PostflopSpot } from './gameplan'
import { filterRange } from './range-filter'

const emptyEntries = (): RangeEntry[] => ALL_HANDS.map(() => ({ handType: '', cards: [], percent: 0, weight: 0 }))

/** The four lists by the names under which they are filled. */
const TARGETS = {
  yourStartingHands: 'yourStartingHands',
  opponentStartingHands: 'opponentStartingHands',
  yourRaiseRange: 'yourRaisingHands',
  yourCallRange: 'yourCallingHands',
} as const

export type RangeTarget = keyof typeof TARGETS

/**
 * The ranges of the hand being trained, as combos to deal from. There is one set for the whole app, so whoever needs it
 * resets the ranges and fills them first.
 */
@Injectable({ providedIn: 'root' })
export class PlayerService {
  yourStartingHands = emptyEntries()
  yourRaisingHands = emptyEntries()
  yourCallingHands = emptyEntries()
  /** The only range that known cards and the villain's actions narrow. */
  opponentStartingHands = emptyEntries()
  /** The last `setHandsInRange` chose no hand. */
  emptyRange = false

  readonly continuesWithInScenario = continuesWithInScenario

  private readonly rangeService = inject(RangeService)

  resetRanges(): void {
    this.yourStartingHands = emptyEntries()
    this.yourRaisingHands = emptyEntries()
    this.yourCallingHands = emptyEntries()
    this.opponentStartingHands = emptyEntries()
  }

  /** From the active range table. What lies behind the filled entries stays. */
  setHandsFromRangeCollection(key: RangeKey, target: RangeTarget): void {
    const weights = key === 'WideRange' ? this.rangeService.heightRange1 : this.rangeService.selectedPreflopRange[key]
    if (weights) this.fill(target, weights)
    else console.warn('[PlayerService] Range not found or invalid:', key)
  }

  /** From hands chosen one by one. */
  setHandsInRange(hands: Readonly<Partial<Record<StartingHandKey, number | boolean>>>): void {
    const weights = Object.entries(hands).map(([hand, value]) => [hand, Number(value)])
    this.emptyRange = this.fill('opponentStartingHands', Object.fromEntries(weights)) === 0
  }

  /** Takes known cards out of the villain's range. An empty text ends the list. */
  modifyRange(deadCards: readonly CardId[]): void {
    const end = deadCards.indexOf('')
    const dead = deadCards.slice(0, end < 0 ? undefined : end).map(convertAcesTo14)
    for (const entry of this.opponentStartingHands) {
      keepCombos(entry, combo => !dead.some(card => combo.includes(card)))
    }
  }

  /** Takes out of the villain's range what the gameplan would have played otherwise. The spot is the villain's. */
  modifyVillainRangeBasedOnAction(spot: PostflopSpot): void {
    const street = identifyStreet(spot.board)
    const earlier = [...spot.sequence[street]]
    const last = earlier.pop()
    if (!last) return
    if (last.actor === PlayerRole.Hero) {
      console.error('[RangeFilter] ERROR: Actor is Hero, expected Villain')
      return
    }
    const before = readSpot({ ...spot, sequence: { ...spot.sequence, [street]: earlier } })
    filterRange(this.opponentStartingHands, before, last.action)
  }

  findCardInRange(card: CardId, range: readonly RangeEntry[]): boolean {
    const wanted = convertAcesTo14(card)
    return range
      .slice(0, noHandsInRange(range))
      .some(({ cards }) => cards.some(combo => [getFirstCard(combo), getSecondCard(combo)].includes(wanted)))
  }

  private fill(target: RangeTarget, weights: HandWeights): number {
    const entries = rangeEntries(weights)
    this[TARGETS[target]].splice(0, entries.length, ...entries)
    return entries.length
  }
}
