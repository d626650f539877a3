import type { Properties } from '../platform/event-reports'
import { getRangeAnalyticsMetadata, toSnakeCase } from '../services/event-properties'
import type { SimulatorSetup } from './setup'

/** The settings as events carry them. */
export const settingsProperties = (setup: SimulatorSetup): Properties => ({
  trainer_name: 'simulator',
  exercise: 'simulator',
  session_mode: setup.mode,
  training_mode: toSnakeCase(setup.trainingMode),
  simulator_mode: 'simulated_play',
  game_type: setup.gameType,
  player_count: setup.tableSize,
  stack_size_bb: setup.stackSize,
  ...getRangeAnalyticsMetadata(setup.range),
  action_filter: toSnakeCase(setup.filters.actionSelection),
  hero_position_count: setup.filters.yourPositions.length,
  villain_position_count: setup.filters.opponentPositions.length,
})
