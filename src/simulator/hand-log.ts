import { getScenarioDisplayActionFromPreflopScenario } from '../core/spots'
import { formatActionDisplay } from '../hands/decision-texts'
import { scenarioType } from '../hands/gameplan-spot'
import { decisionOf, type GradedAnswer } from '../hands/graded-answer'
import { actionSequence, BOARD_CARDS, isHeroInPosition, type Hand } from '../hands/hand'
import { answeredSequence } from '../hands/history/answered-sequence'
import type { SessionHandLogEntry } from '../services/simulator-session'
import type { ActionSequence } from '../strategy/action-sequence'
import { scenarioTypeToString } from '../strategy/scenario-types'
import type { PlayedHand } from './played-session'
import { sessionDecision } from './session-decision'

/** Stored actions have no chips. */
function withoutChips({ preflop, flop, turn, river }: ActionSequence): ActionSequence {
  const plain = (actions: ActionSequence['flop']) =>
    actions.map(({ actor, position, action }) => ({ actor, position, action }))
  return { preflop: plain(preflop), flop: plain(flop), turn: plain(turn), river: plain(river) }
}

function logEntry(
  hand: Hand,
  answers: readonly GradedAnswer[],
  told: Pick<SessionHandLogEntry, 'handNumber' | 'actionSequence' | 'boardCards' | 'streetsPlayed'>,
): SessionHandLogEntry {
  const first = decisionOf(answers[0])
  return {
    handNumber: told.handNumber,
    trainingMode: hand.trainingMode,
    scenarioText: hand.scenarioText,
    actionType:
      first.street === 'preflop'
        ? getScenarioDisplayActionFromPreflopScenario(first.scenarioText)
        : scenarioTypeToString(scenarioType(hand)),
    heroPosition: hand.heroPosition,
    villainPosition: hand.villainPosition,
    heroOOP: !isHeroInPosition(hand),
    heroCards: hand.heroHand,
    villainCards: hand.villainHand,
    boardCards: told.boardCards,
    stackSize: hand.stackSize,
    actionSequence: withoutChips(told.actionSequence),
    decisions: answers.map(sessionDecision).map(decision => ({
      street: decision.street,
      correct: decision.correct,
      heroAction: decision.correct ? decision.heroAction : formatActionDisplay(decision.heroAction),
      correctAction: decision.correctAction,
      handType: decision.street === 'preflop' ? undefined : decision.handType,
    })),
    streetsPlayed: told.streetsPlayed,
    hasMistake: answers.some(({ isRight }) => !isRight),
  }
}

/** A hand without a mistake is logged whole, one with mistakes after the flop up to each of them. */
export function handLog({ hand, answers }: PlayedHand, handNumber: number): SessionHandLogEntry[] {
  const mistakes = answers.filter(({ isRight }) => !isRight)
  if (mistakes.length === 0) {
    const streetsPlayed = hand.streetOrder.filter(street => street !== 'preflop')
    const { boardCards } = hand
    return [logEntry(hand, answers, { handNumber, actionSequence: actionSequence(hand), boardCards, streetsPlayed })]
  }
  return mistakes
    .filter(mistake => decisionOf(mistake).street !== 'preflop')
    .map(mistake => {
      const streetsPlayed = mistake.hand.streets.slice(1).map(({ street }) => street)
      return logEntry(mistake.hand, [mistake], {
        handNumber,
        actionSequence: answeredSequence(mistake),
        boardCards: mistake.hand.boardCards.slice(0, BOARD_CARDS[decisionOf(mistake).street]),
        streetsPlayed,
      })
    })
}
