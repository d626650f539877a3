import type { GameService } from '../core/game.service'
import { stackDepth } from '../core/spot-categories'
import type { Properties } from '../platform/event-reports'
import { getRangeAnalyticsMetadata, toSnakeCase } from '../services/event-properties'
import type { TimedGame } from '../training/timed-game'
import { simulatorSettings } from '../training/simulator-options'
import type { Session } from './session'

/** What the simulator's events tell about. */
export interface Reported {
  game: TimedGame<unknown>
  gameService: GameService
  session: Session
  trainerSessionId: string
  /** The address asks for one spot. */
  practisesSpot: boolean
}

function getTrainerGameType({ range }: GameService): string {
  const named = /MTT|Cash/.exec(range)?.[0].toLowerCase()
  return simulatorSettings.gameType.read() ?? named ?? 'unknown'
}

const sessionMode = ({ practice }: GameService): string => (practice ? 'practice' : 'play')

export function buildTrainerSessionProperties(reported: Reported): Properties {
  const { game, gameService, trainerSessionId, practisesSpot } = reported
  return {
    trainer_name: 'simulator',
    exercise: 'simulator',
    trainer_session_id: trainerSessionId,
    session_start_source: practisesSpot ? 'practice_this_spot' : 'start_training',
    session_mode: sessionMode(gameService),
    training_mode: toSnakeCase(simulatorSettings.trainingMode.read()),
    game_type: getTrainerGameType(gameService),
    player_count: gameService.players,
    ...getRangeAnalyticsMetadata(gameService.range),
    level_name: toSnakeCase(game.currentLevel),
    level_number: game.userLevel,
  }
}

/** Also sent with what the player opens during a session. */
export const buildSimulatorInteractionProperties = (reported: Reported): Properties => ({
  ...buildTrainerSessionProperties(reported),
  simulator_mode: toSnakeCase(simulatorSettings.simulatorMode.read()),
  stack_size_bb: stackDepth(reported.gameService.range),
  hands_played: reported.session.practiceHandsPlayed,
})

export const buildTrainerSessionStartProperties = (reported: Reported): Properties => ({
  ...buildSimulatorInteractionProperties(reported),
  question_goal: reported.game.questionsOnLevel,
  action_filter: toSnakeCase(simulatorSettings.action.read()),
  hero_position_count: simulatorSettings.yourPositions.read().length,
  villain_position_count: simulatorSettings.opponentPositions.read().length,
})

const ABANDONED = ['user_ended', 'you_ended_the_game']

export function buildTrainerSessionEndProperties(reported: Reported, reason: string): Properties {
  const { game, gameService, session } = reported
  const end = toSnakeCase(reason) ?? 'unknown'
  const unfinished = gameService.practice ? 'completed' : 'failed'
  return {
    ...buildSimulatorInteractionProperties(reported),
    range_name: gameService.range,
    end_reason: end,
    session_result: ABANDONED.includes(end) ? 'abandoned' : unfinished,
    session_duration_seconds: Math.round((Date.now() - session.startTime) / 1000),
    correct_answers: session.totalCorrectAnswers,
    mistake_count: session.mistakeCount,
    score: game.score,
    question_goal: gameService.practice ? undefined : game.questionsOnLevel,
    accuracy_percent: session.practiceAccuracy,
  }
}
