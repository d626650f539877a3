import { inject, Injectable } from '@angular/core'
import { getStatsId, type RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'
import { collectionOf, DOCUMENTS, increment, type Condition, type Write } from '../platform/documents'
import { PlayerSession, type Player } from './player-session'
import { deleteFound, ofFamily } from './stored-statistics'

export interface AnswerCounts {
  totalHands: number
  correctHands: number
}

export interface PreflopScenarioSummary extends AnswerCounts {
  scenario: PreflopScenarioCategory
}

export interface PreflopPositionSummary extends AnswerCounts {
  /** "CO", or "BTN vs CO" with the player's own seat first. */
  positionPair: string
}

type Counted = 'aggregatedPreflopStats' | 'detailedPreflopStats'

/** The share of right answers. */
export const accuracy = ({ totalHands, correctHands }: AnswerCounts): number => correctHands / totalHands

const collection = (player: Player, counted: Counted) => collectionOf('preflopMistakes', player.displayName, counted)

/** How a player answers before the flop: counted for each kind of spot, and for each pair of seats in it. */
@Injectable({ providedIn: 'root' })
export class PreflopStats {
  private readonly documents = inject(DOCUMENTS)
  private readonly session = inject(PlayerSession)

  /** Nobody has to wait for this. */
  async updatePreflopStats(
    player: Player | null,
    range: RangeFamilyName,
    scenario: PreflopScenarioCategory,
    positions: string,
    correct: boolean,
  ): Promise<void> {
    await this.session.run(player, async player => {
      const counts = await Promise.all([
        this.count(collection(player, 'aggregatedPreflopStats'), range, { scenario }, correct),
        this.count(collection(player, 'detailedPreflopStats'), range, { scenario, positions }, correct),
      ])
      await this.documents.commit(counts)
    })
  }

  /** Weakest first. Nothing for a guest, or when the player has changed meanwhile. */
  async getAggregatedPreflopStats(
    player: Player | null,
    range: RangeFamilyName,
  ): Promise<PreflopScenarioSummary[] | undefined> {
    const where = [ofFamily(range)]
    const rows = await this.sumsBy<PreflopScenarioCategory>(player, 'aggregatedPreflopStats', 'scenario', where)
    return rows?.map(([scenario, counts]) => ({ scenario, ...counts }))
  }

  /** The seats of one kind of spot, in the same way. */
  async getDetailedStats(
    player: Player | null,
    range: RangeFamilyName,
    scenario: PreflopScenarioCategory,
  ): Promise<PreflopPositionSummary[] | undefined> {
    const where: Condition[] = [ofFamily(range), ['scenario', '==', scenario]]
    const rows = await this.sumsBy(player, 'detailedPreflopStats', 'positions', where)
    return rows?.map(([positionPair, counts]) => ({ positionPair, ...counts }))
  }

  async resetPreflopStats(player: Player | null, range: RangeFamilyName): Promise<void> {
    await this.session.run(player, async player => {
      for (const counted of ['aggregatedPreflopStats', 'detailedPreflopStats'] as const) {
        await deleteFound(this.documents, { collection: collection(player, counted), where: [ofFamily(range)] })
      }
    })
  }

  /**
   * Older counts have other ids and an older name of their family; where there are some, the answer joins them. First
   * answers given at the same moment meet in the one document whose id follows from the spot.
   */
  private async count(
    collection: string,
    range: RangeFamilyName,
    spot: Readonly<Record<string, string>>,
    correct: boolean,
  ): Promise<Write> {
    const statsId = getStatsId(range)
    const isSpot = Object.entries(spot).map(([field, value]) => [field, '==', value] as const)
    const [counted] = await this.documents.query({ collection, where: [ofFamily(range), ...isSpot], limit: 1 })
    const id = counted?.id ?? [statsId, ...Object.values(spot)].join('|')
    const data = { range: statsId, ...spot, totalHands: increment(1), correctHands: increment(correct ? 1 : 0) }
    return { kind: 'merge', collection, id, data }
  }

  private async sumsBy<Name extends string>(
    player: Player | null,
    counted: Counted,
    field: 'scenario' | 'positions',
    where: readonly Condition[],
  ): Promise<[Name, AnswerCounts][] | undefined> {
    const found = await this.session.run(player, player =>
      this.documents.query<AnswerCounts & Record<typeof field, Name>>({
        collection: collection(player, counted),
        where,
      }),
    )
    if (!found) return undefined
    const sums = new Map<Name, AnswerCounts>()
    for (const { data } of found) {
      const sum = sums.get(data[field]) ?? { totalHands: 0, correctHands: 0 }
      sums.set(data[field], {
        totalHands: sum.totalHands + data.totalHands,
        correctHands: sum.correctHands + data.correctHands,
      })
    }
    return [...sums].sort(([, one], [, other]) => accuracy(one) - accuracy(other))
  }
}
