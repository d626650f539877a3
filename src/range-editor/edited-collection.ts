import { computed, signal } from '@angular/core'
import { getCallScenarioPreflop, getRaiseScenarioPreflop, parseSpot, type PreflopScenarioKey } from '../core/spots'
import type { RangeKey, RangeTable } from '../core/starting-hands'
import { chartOfSpot, type DecisionChart } from '../ranges/decision-chart'
import type { OwnCollection } from '../services/own-collection'
import type { Actions } from './simplify'

/** One of the player's collections while he changes it. A change shows at once, and is stored after those before it. */
export class EditedCollection {
  private readonly kept = signal(this.opened)
  /** Shown, but not decided on yet. */
  private readonly proposed = signal<RangeTable | undefined>(undefined)
  private readonly shown = computed(() => this.kept().with(this.proposed() ?? {}))
  private readonly unsaved = new Set<RangeKey>()
  private saving?: Promise<void>

  constructor(
    private readonly opened: OwnCollection,
    /** Answers whether the ranges are stored now. */
    private readonly store: (collection: OwnCollection, keys: readonly RangeKey[]) => Promise<boolean>,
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
    for (const key of Object.keys(this.proposed() ?? {})) this.unsaved.add(key)
    this.kept.set(this.shown())
    this.reject()
    this.saving ??= this.save()
  }

  /** Settles when everything is stored that can be. */
  async saved(): Promise<void> {
    await this.saving
  }

  /** What changes meanwhile goes along next, and so does what could not be stored. */
  private async save(): Promise<void> {
    let isStored = true
    while (isStored && this.unsaved.size > 0) {
      const keys = [...this.unsaved]
      this.unsaved.clear()
      isStored = await this.store(this.kept(), keys)
      if (!isStored) for (const key of keys) this.unsaved.add(key)
    }
    this.saving = undefined
  }
}

/** Against an all-in there is no range to raise with. */
function rangesIn(spot: PreflopScenarioKey, { raise, call }: Actions): RangeTable {
  const calls = { [getCallScenarioPreflop(spot)!]: call }
  return parseSpot(spot)!.bets === 5 ? calls : { [getRaiseScenarioPreflop(spot)!]: raise, ...calls }
}
