import { cardPicture, type CardId } from '../core/cards'
import type { RangeFamilyName } from '../core/range-families'
import {
  getCallScenarioPreflop,
  getRaiseScenarioPreflop,
  getRangeCategory,
  heightRange,
  parseSpot,
  positionPair,
} from '../core/spots'
import type { PreflopSpotDecision } from './preflop-decision'
import type { RangeFeedback } from './present-range'

/** The chart of a decision before the flop, with the cards that the hero holds. */
export function rangeFeedback(
  heroHand: readonly CardId[],
  { scenarioText, handType }: PreflopSpotDecision,
  rangeName: RangeFamilyName,
) {
  const [yourCard1Image, yourCard2Image] = heroHand.map(cardPicture)
  return {
    raiseScenario: getRaiseScenarioPreflop(scenarioText),
    callScenario: getCallScenarioPreflop(scenarioText),
    rangeCategoryProp: getRangeCategory(scenarioText),
    positionsProp: positionPair(parseSpot(scenarioText)!),
    previousNodeRangeKey: heightRange(scenarioText) ?? '',
    handType,
    yourCard1Image,
    yourCard2Image,
    rangeName,
  } satisfies RangeFeedback
}
