import { cardPicture } from '../core/cards'
import type { RangeFamilyName } from '../core/range-families'
import {
  getCallScenarioPreflop,
  getRaiseScenarioPreflop,
  getRangeCategory,
  heightRange,
  parseSpot,
  positionPair,
} from '../core/spots'
import type { RangeFeedback } from '../ranges/present-range'
import type { PreflopQuestion } from './decision'
import type { Hand } from './hand'

/** The chart of a decision before the flop. */
export function rangeFeedback(hand: Hand, { scenarioText, handType }: PreflopQuestion, rangeName: RangeFamilyName) {
  const [yourCard1Image, yourCard2Image] = hand.heroHand.map(cardPicture)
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
