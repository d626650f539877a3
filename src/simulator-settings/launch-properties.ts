import type { Properties } from '../platform/event-reports'
import { toSnakeCase } from '../services/event-properties'
import { getRangeAnalyticsMetadata } from '../services/range-properties'
import type { SimulatorSetup } from './setup'

/** The settings as events carry them. */
export const settingsProperties = (setup: SimulatorSetup): Properties => ({
  trainer_name: 'simulator',
  exercise: 'simulator',
  session_mode: setup.chosen().mode,
  training_mode: toSnakeCase(setup.chosen().trainingMode),
  simulator_mode: toSnakeCase(setup.chosen().simulatorMode),
  game_type: setup.chosen().gameType,
  player_count: setup.chosen().tableSize,
  stack_size_bb: setup.chosen().stackSize,
  ...getRangeAnalyticsMetadata(setup.range),
  action_filter: toSnakeCase(setup.chosen().filters.actionSelection),
  hero_position_count: setup.chosen().filters.yourPositions.length,
  villain_position_count: setup.chosen().filters.opponentPositions.length,
})
