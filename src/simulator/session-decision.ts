import { getScenarioDisplayActionFromPreflopScenario, parseSpot } from '../core/spots'
import { SITUATIONS } from '../hands/decision-texts'
import { decisionOf, type GradedAnswer } from '../hands/graded-answer'
import { isHeroInPosition, streetOf, type Hand } from '../hands/hand'
import type { SessionDecision } from '../services/simulator-session'
import { convertActionToString, isAllInAction, isBetOrRaiseAction } from '../strategy/action-helpers'
import { classifyMistakeType } from './mistake-type'

function betsOnStreet(hand: Hand): number {
  return streetOf(hand).actions.filter(({ action }) => isBetOrRaiseAction(action) || isAllInAction(action)).length
}

export function sessionDecision(given: GradedAnswer): SessionDecision {
  const { hand, answer, isRight } = given
  const decision = decisionOf(given)
  const right =
    decision.street === 'preflop' ? decision.correctActions.join(' or ') : convertActionToString(decision.action)
  const answered = {
    correct: isRight,
    heroAction: answer.label,
    correctAction: isRight ? answer.label : right,
    heroPosition: hand.heroPosition,
    mistakeType: isRight ? undefined : classifyMistakeType(answer.label, right),
  }
  if (decision.street === 'preflop') {
    const { street, scenarioText, handType } = decision
    return {
      street,
      ...answered,
      villainPosition: parseSpot(scenarioText)?.opponent ?? '',
      preflopActionType: getScenarioDisplayActionFromPreflopScenario(scenarioText),
      preflopScenarioText: scenarioText,
      handDescription: handType,
    }
  }
  const { street, handType, boardTexture, situation } = decision
  const bets = betsOnStreet(hand)
  return {
    street,
    ...answered,
    villainPosition: hand.villainPosition,
    handType,
    boardTexture,
    potType: SITUATIONS[situation],
    numBetsOnStreet: bets,
    heroOOP: !isHeroInPosition(hand),
    facingAction: (['none', 'bet'] as const)[bets] ?? 'raise',
  }
}
