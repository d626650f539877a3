import { ALL_SEATS } from '../core/seats'
import { getScenarioDisplayActionFromPreflopScenario } from '../core/spots'
import { formatActionDisplay } from '../hands/decision-texts'
import { scenarioType } from '../hands/gameplan-spot'
import { decisionOf, type GradedAnswer } from '../hands/graded-answer'
import { actionSequence, BOARD_CARDS, isHeroInPosition, type Hand } from '../hands/hand'
import { answeredSequence } from '../hands/history/answered-sequence'
import type { SessionHandLogEntry, SimulatorSessionStats } from '../services/simulator-session'
import type { ActionSequence } from '../strategy/action-sequence'
import { scenarioTypeToString } from '../strategy/scenario-types'
import type { PlayedHand } from './played-session'
import { sessionDecision } from './session-decision'

/** Logged actions have no chips, and their seats are numbers. */
function logged({ preflop, flop, turn, river }: ActionSequence): SessionHandLogEntry['actionSequence'] {
  const plain = (actions: ActionSequence['flop']) =>
    actions.map(({ actor, position, action }) => ({ actor, position: ALL_SEATS.indexOf(position), action }))
  return { preflop: plain(preflop), flop: plain(flop), turn: plain(turn), river: plain(river) }
}

function logEntry(
  hand: Hand,
  answers: readonly GradedAnswer[],
  told: Pick<SessionHandLogEntry, 'handNumber' | 'boardCards' | 'streetsPlayed'> & { actionSequence: ActionSequence },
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
    actionSequence: logged(told.actionSequence),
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

/**
 * A hand without a mistake is logged whole, one with mistakes after the flop up to each of them. In tournaments mistakes
 * aren't logged.
 */
export function handLog(
  { hand, answers }: PlayedHand,
  handNumber: number,
  gameType: SimulatorSessionStats['gameType'],
): SessionHandLogEntry[] {
  const mistakes = answers.filter(({ isRight }) => !isRight)
  if (mistakes.length === 0) {
    const streetsPlayed = hand.streetOrder.filter(street => street !== 'preflop')
    const { boardCards } = hand
    return [logEntry(hand, answers, { handNumber, actionSequence: actionSequence(hand), boardCards, streetsPlayed })]
  }
  if (gameType === 'mtt') return []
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
