import { cardPicture, type CardId } from '../core/cards'
import type { RangeFamilyName } from '../core/range-families'
import {
  ALL_SPOTS,
  getCallScenarioPreflop,
  getRaiseScenarioPreflop,
  getRangeCategory,
  heightRange,
  parseSpot,
  positionPair,
} from '../core/spots'
import type { RangeKey } from '../core/starting-hands'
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

/** The range that an opponent went to the flop with, as the chart of the spot in which he took that action. */
export function villainRangeFeedback(key: RangeKey, rangeName: RangeFamilyName) {
  const spot = ALL_SPOTS.find(spot => [getRaiseScenarioPreflop(spot), getCallScenarioPreflop(spot)].includes(key))!
  return {
    raiseScenario: key,
    rangeCategoryProp: getRangeCategory(spot),
    positionsProp: positionPair(parseSpot(spot)!),
    previousNodeRangeKey: heightRange(spot) ?? '',
    handType: 'Villain Range',
    rangeName,
    hideShowOnlyOnMistakesToggle: true,
    showVillainRangeOnly: true,
    villainActionWasCall: getCallScenarioPreflop(spot) === key,
  } satisfies RangeFeedback
}
