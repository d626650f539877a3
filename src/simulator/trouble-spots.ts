import { pickWeightedActionIndex } from '../core/chance'
import type { RangeFamilyName } from '../core/range-families'
import { seatsOfTable, type PlayerCount } from '../core/seats'
import {
  betsOfCategory,
  getPlayerPosition,
  getVillainPosition,
  spotKey,
  type PreflopScenarioKey,
  type PreflopSpot,
} from '../core/spots'
import type { StartingHandKey } from '../core/starting-hands'
import type { HandDeviation } from '../services/hand-deviations'
import type { Player } from '../services/player-session'
import { hasRoomToImprove, practiceValue } from '../services/practice-value'
import { accuracy, type PreflopStats } from '../services/preflop-stats'
import type { SimulatorStats } from '../services/simulator-stats'

/** A spot that the player has got wrong before, with the hands that he misplayed most. */
export interface TroubleSpot {
  spot: PreflopSpot
  /** How often it comes back, against the others. */
  score: number
  hands: readonly HandDeviation[]
}

/** A hand that is dealt because its spot, or the very hand, has been trouble. */
export interface GuidedHand {
  label: 'Trouble spot' | 'Trouble hand'
  scenarioText: PreflopScenarioKey
  hand?: StartingHandKey
}

const MOST = 5
const GOOD_ENOUGH = 0.95

const mostFrequentFirst = (hands: readonly HandDeviation[]) => [...hands].sort((one, other) => other.count - one.count)

function spotOf({ scenario, positionPair }: HandDeviation): PreflopSpot {
  const [hero, opponent] = [getPlayerPosition(positionPair), getVillainPosition(positionPair)]
  return { bets: betsOfCategory(scenario)!, hero, opponent } as PreflopSpot
}

/** The worst five, for a player who has answered enough to tell. */
export async function loadTroubleSpots(
  preflopStats: Pick<PreflopStats, 'getAggregatedPreflopStats' | 'getDetailedStats'>,
  simulatorStats: Pick<SimulatorStats, 'loadAllHandDeviations'>,
  player: Player | null,
  range: RangeFamilyName,
): Promise<TroubleSpot[]> {
  const deviations = (await simulatorStats.loadAllHandDeviations(player, range)) ?? []
  if (deviations.length === 0) return []
  const scenarios = (await preflopStats.getAggregatedPreflopStats(player, range)) ?? []
  const found = await Promise.all(
    scenarios.filter(hasRoomToImprove).map(async ({ scenario }) => {
      const seats = (await preflopStats.getDetailedStats(player, range, scenario)) ?? []
      const troubled = seats.filter(answers => hasRoomToImprove(answers) && accuracy(answers) <= GOOD_ENOUGH)
      return troubled.flatMap(answers => {
        const hands = deviations.filter(
          deviation => deviation.scenario === scenario && deviation.positionPair === answers.positionPair,
        )
        if (hands.length === 0) return []
        const score = practiceValue(scenario, answers)
        return [{ spot: spotOf(hands[0]), score, hands: mostFrequentFirst(hands).slice(0, MOST) }]
      })
    }),
  )
  return found
    .flat()
    .sort((one, other) => other.score - one.score)
    .slice(0, MOST)
}

/** Of twenty hands two come from a trouble spot, and one more with a trouble hand as well. */
const USUAL_SHARE = 0.85
const SPOT_SHARE = 0.1

/** What to deal again, if it is time for that. A whole hand starts with an open, or with an answer to one. */
export function drawTroubleSpot(
  troubleSpots: readonly TroubleSpot[],
  players: PlayerCount,
  isWholeHand: boolean,
): GuidedHand | undefined {
  const seats = seatsOfTable(players)
  const possible = troubleSpots.filter(
    ({ spot: { hero, opponent = hero } }) => seats.includes(hero) && seats.includes(opponent),
  )
  const roll = possible.length > 0 ? Math.random() : 0
  if (roll < USUAL_SHARE) return undefined
  const { spot, hands } = possible[pickWeightedActionIndex(possible.map(({ score }) => score))]
  if (isWholeHand && spot.bets > 2) return undefined
  const scenarioText = spotKey(spot)
  if (roll < USUAL_SHARE + SPOT_SHARE) return { label: 'Trouble spot', scenarioText }
  const { hand } = hands[pickWeightedActionIndex(hands.map(({ count }) => count))]
  return { label: 'Trouble hand', scenarioText, hand }
}
