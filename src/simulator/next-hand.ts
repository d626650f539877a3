import type { SeatName } from '../core/seats'
import {
  getFilteredStandalonePostflopPreflopScenarioText,
  getWeightedPostflopScenarioText,
} from '../core/postflop-draw'
import {
  generateFullHandScenario,
  generatePostflopScenarioFromPreflopScenario,
  generateScenario,
  type Setup,
} from '../hands/deal'
import type { Hand } from '../hands/hand'
import type { Rules } from '../hands/rules'
import type { Street } from '../strategy/action-sequence'
import type { SimulatorTrainingMode } from '../training/simulator-options'
import { applyPreflopFilters, drawSpot, isFiltered, type SpotOverride } from './spot-choice'

const STREETS: readonly Street[] = ['preflop', 'flop', 'turn', 'river']

/** Where the hands of a training may be played. */
export function streetsOf(trainingMode: SimulatorTrainingMode, endOnFlop: boolean): readonly Street[] {
  if (trainingMode === 'preflop') return STREETS.slice(0, 1)
  return STREETS.slice(0, endOnFlop && trainingMode !== 'full-hand' ? 2 : 4)
}

/** Some spots and cards don't reach the flop. */
const TRIES = 24

/** A hand that starts on the flop, from the chosen spots if any are chosen. */
function dealPostflop(rules: Rules, setup: Setup, override?: SpotOverride): Hand {
  const { gameService } = rules
  for (let tries = 0; tries < TRIES; tries++) {
    applyPreflopFilters(gameService, override)
    if (!isFiltered(gameService)) {
      const hand = generateScenario(rules, setup, getWeightedPostflopScenarioText(gameService))
      if (hand) return hand
      continue
    }
    const { opponentPosition } = gameService
    const villain = opponentPosition === 'Any' ? undefined : (opponentPosition as SeatName)
    const spot = getFilteredStandalonePostflopPreflopScenarioText(gameService)
    if (!spot) break
    const hand = generatePostflopScenarioFromPreflopScenario(rules, setup, spot, villain)
    if (hand) return hand
  }
  throw new Error('No flop-reaching hands exist for the selected filter in the current range.')
}

/** The next hand, by the settings as they stand. */
export function dealNextHand(rules: Rules, setup: Setup, override?: SpotOverride): Hand {
  if (setup.trainingMode === 'flop' || setup.trainingMode === 'postflop') return dealPostflop(rules, setup, override)
  applyPreflopFilters(rules.gameService, override)
  return generateFullHandScenario(rules, setup, drawSpot(rules.gameService))
}
