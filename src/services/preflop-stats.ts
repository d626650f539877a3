/*
 * Counts a player's answers before the flop and gives the sums back with the weakest first. New
 * answers are handed to the Road, which delivers them later, while the summaries are read from the
 * stored documents; an answer therefore shows up only after it has arrived. Reading and resetting
 * go through `PlayerSession.run`, so nothing is done for a guest or for a player who has left.
 */
import { inject, Injectable } from '@angular/core'
import type { RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioCategory } from '../core/spots'
import { collectionOf, DOCUMENTS, type Condition } from '../platform/documents'
import { addAnswer, sumsBy, type AnswerCounts } from './answers'
import { PlayerSession, type Player } from './player-session'
import { Road } from './road/road'
import { deleteFound, ofFamily } from './stored-statistics'

export type { AnswerCounts } from './answers'

export interface PreflopScenarioSummary extends AnswerCounts {
  scenario: PreflopScenarioCategory
}

export interface PreflopPositionSummary extends AnswerCounts {
  /** "CO", or "BTN vs CO" with the player's own seat first. */
  positionPair: string
}

/**
 * The first is summed by scenario, the second by positions.
 */
type Counted = 'aggregatedPreflopStats' | 'detailedPreflopStats'

/** The share of right answers. */
export const accuracy = ({ totalHands, correctHands }: AnswerCounts): number => correctHands / totalHands

/**
 * The path holds the display name and not the uid, so counts are found only under the name they
 * were stored with.
 */
const collection = (player: Player, counted: Counted) => collectionOf('preflopMistakes', player.displayName, counted)

/** How a player answers before the flop: counted for each kind of spot, and for each pair of seats in it. */
@Injectable({ providedIn: 'root' })
export class PreflopStats {
  private readonly documents = inject(DOCUMENTS)
  private readonly road = inject(Road)
  private readonly session = inject(PlayerSession)

  /** Answers travel together, every few seconds. */
  updatePreflopStats(
    player: Player | null,
    range: RangeFamilyName,
    scenario: PreflopScenarioCategory,
    positions: string,
    correct: boolean,
  ): void {
    if (!player) return
    // An entry that is still open for this range is added to; without one, the answer starts a new
    // entry with an empty list of spots.
    const open = this.road.open('answers', player).find(({ data }) => data.range === range)
    // A single answer has the form of a count, 1 of 1 or 0 of 1, so it can be added to other
    // counts like any sum.
    const answer = { scenario, positions, totalHands: 1, correctHands: Number(correct) }
    // Handing over `open` puts the new sum in the place of that entry. Without it the earlier
    // answers would travel a second time.
    this.road.gather('answers', player, addAnswer(open?.data ?? { range, spots: [] }, answer), open)
    this.road.goSoon()
  }

  /** Weakest first. Nothing for a guest, or when the player has changed meanwhile. */
  async getAggregatedPreflopStats(
    player: Player | null,
    range: RangeFamilyName,
  ): Promise<PreflopScenarioSummary[] | undefined> {
    const where = [ofFamily(range)]
    // Undefined is passed on as it is, so a caller can tell "no player" from the empty list of a
    // player without answers.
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

  /** Also of what the server doesn't know yet. */
  async resetPreflopStats(player: Player | null, range: RangeFamilyName): Promise<void> {
    // Waiting answers and stored counts are removed in one `drop`. Answers left on the device
    // would arrive afterwards and bring back what was just deleted.
    await this.session.run(player, player =>
      this.road.drop(
        'answers',
        player,
        answers => answers.range === range,
        async () => {
          // The collections are cleared one after the other, so a failure at the first leaves the
          // second as it is.
          for (const counted of ['aggregatedPreflopStats', 'detailedPreflopStats'] as const) {
            await deleteFound(this.documents, { collection: collection(player, counted), where: [ofFamily(range)] })
          }
        },
      ),
    )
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
    // One name may stand in several documents, for instance under the older and the newer name of
    // the range. They are added up before any share is worked out: 1 of 1 and 0 of 1 give 1 of 2.
    const sums = sumsBy(
      found.map(({ data }) => data),
      data => data[field],
    )
    // Sorts by rising share of right answers: 1 of 2 (0.5) comes before 3 of 4 (0.75). The order
    // relies on totals of at least 1, since 0 of 0 is not a number.
    return Array.from(sums, ([name, { totalHands, correctHands }]): [Name, AnswerCounts] => [
      name,
      { totalHands, correctHands },
    ]).sort(([, one], [, other]) => accuracy(one) - accuracy(other))
  }
}
