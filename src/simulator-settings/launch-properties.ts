import type { GameService } from '../core/game.service'
import type { Properties } from '../platform/event-reports'
import { toSnakeCase } from '../services/event-properties'
import type { SimulatorSetup } from './setup'

/** The settings as events carry them. */
export function settingsProperties(setup: SimulatorSetup, { range, builtInRangeList }: GameService): Properties {
  const builtIn = builtInRangeList.includes(range)
  return {
    trainer_name: 'simulator',
    exercise: 'simulator',
    session_mode: setup.mode,
    training_mode: toSnakeCase(setup.trainingMode),
    simulator_mode: 'simulated_play',
    game_type: setup.gameType,
    player_count: setup.tableSize,
    stack_size_bb: setup.stackSize,
    range_source: builtIn ? 'built_in' : 'custom',
    range_family: builtIn ? toSnakeCase(range) : 'custom',
    action_filter: toSnakeCase(setup.filters.actionSelection),
    hero_position_count: setup.filters.yourPositions.length,
    villain_position_count: setup.filters.opponentPositions.length,
  }
}
