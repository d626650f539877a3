import { computed, signal } from '@angular/core'
import { getCallScenarioPreflop, getRaiseScenarioPreflop, parseSpot, type PreflopScenarioKey } from '../core/spots'
import type { RangeTable } from '../core/starting-hands'
import { chartOfSpot, type DecisionChart } from '../ranges/decision-chart'
import type { OwnCollection } from '../services/own-collection'
import type { PaintedHands } from '../services/painted-hands'
import type { Actions } from './simplify'

/** One of the player's collections while he changes it. A change shows at once. */
export class EditedCollection {
  private readonly kept = signal(this.opened)
  /** Shown, but not decided on yet. */
  private readonly proposed = signal<RangeTable | undefined>(undefined)
  private readonly shown = computed(() => this.kept().with(this.proposed() ?? {}))

  constructor(
    private readonly opened: OwnCollection,
    private readonly save: (painted: PaintedHands) => void,
  ) {}

  get name(): string {
    return this.opened.name
  }

  get isProposing(): boolean {
    return this.proposed() !== undefined
  }

  get ranges(): RangeTable {
    return this.shown().ranges
  }

  chartOf(spot: PreflopScenarioKey): DecisionChart {
    return chartOfSpot(this.shown().table, spot)
  }

  change(spot: PreflopScenarioKey, actions: Actions): void {
    this.propose(spot, actions)
    this.accept()
  }

  propose(spot: PreflopScenarioKey, actions: Actions): void {
    this.proposed.set(rangesIn(spot, actions))
  }

  reject(): void {
    this.proposed.set(undefined)
  }

  accept(): void {
    const changes = this.proposed()
    if (!changes) return
    this.save(this.kept().paintedBy(changes))
    this.kept.update(kept => kept.with(changes))
    this.reject()
  }

  /** Takes over what has changed elsewhere, unless the player has changed something here meanwhile. */
  async renew(read: (collection: OwnCollection) => Promise<OwnCollection | undefined>): Promise<void> {
    const before = this.kept()
    const renewed = await read(before)
    if (renewed && before === this.kept()) this.kept.set(renewed)
  }
}

/** Whether there is a range to raise with. */
export const canRaise = (spot: PreflopScenarioKey): boolean => parseSpot(spot)!.bets < 5

function rangesIn(spot: PreflopScenarioKey, { raise, call }: Actions): RangeTable {
  const calls = { [getCallScenarioPreflop(spot)!]: call }
  return canRaise(spot) ? { [getRaiseScenarioPreflop(spot)!]: raise, ...calls } : calls
}
