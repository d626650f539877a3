import { pickOne } from '../core/chance'
import {
  getFilteredStandalonePostflopPreflopScenarioText,
  getWeightedPostflopScenarioText,
  linesRaisedByHero,
} from '../core/postflop-draw'
import { hasSpot, isFiltered } from '../core/spot-draw'
import { generateFullHandScenario, generatePostflopScenarioFromPreflopScenario, generateScenario } from '../hands/deal'
import type { Hand, Setup } from '../hands/hand'
import type { Street } from '../strategy/action-sequence'
import type { SimulatorTrainingMode } from '../training/simulator-options'
import { drawSpot, wantedSpots, type SpotOverride } from './spot-choice'
import { drawTroubleSpot, type TroubleSpot } from './trouble-spots'

const STREETS: readonly Street[] = ['preflop', 'flop', 'turn', 'river']

/** Where the hands of a training may be played. */
export function streetsOf(trainingMode: SimulatorTrainingMode, endOnFlop: boolean): readonly Street[] {
  if (trainingMode === 'preflop') return STREETS.slice(0, 1)
  return STREETS.slice(0, endOnFlop && trainingMode !== 'full-hand' ? 2 : 4)
}

/** Some spots and cards don't reach the flop. */
const TRIES = 24

/** A hand that starts on the flop, from the chosen spots if any are chosen. */
function dealPostflop(setup: Setup, override?: SpotOverride): Hand {
  for (let tries = 0; tries < TRIES; tries++) {
    const wanted = wantedSpots(setup, override, true)
    const line = isFiltered(wanted)
      ? !hasSpot(wanted) && pickOne(linesRaisedByHero(wanted))
      : getWeightedPostflopScenarioText(wanted)
    if (line) {
      const hand = generateScenario(setup, line)
      if (hand) return hand
      continue
    }
    const { opponentPosition } = wanted
    const spot = getFilteredStandalonePostflopPreflopScenarioText(wanted)
    if (!spot) break
    const villain = opponentPosition === 'Any' ? undefined : opponentPosition
    const hand = generatePostflopScenarioFromPreflopScenario(setup, spot, villain)
    if (hand) return hand
  }
  throw new Error('No flop-reaching hands exist for the selected filter in the current range.')
}

/** The next hand, from the spots that are wanted. Who wants none in particular now and then gets a trouble spot. */
export function dealNextHand(setup: Setup, troubleSpots: readonly TroubleSpot[], override?: SpotOverride): Hand {
  const { trainingMode, players } = setup
  if (trainingMode === 'flop' || trainingMode === 'postflop') return dealPostflop(setup, override)
  const wanted = wantedSpots(setup, override)
  const guided = isFiltered(wanted) ? undefined : drawTroubleSpot(troubleSpots, players, trainingMode === 'full-hand')
  if (!guided) return generateFullHandScenario(setup, drawSpot(wanted))
  return generateFullHandScenario({ ...setup, guidedScenarioLabel: guided.label }, guided.scenarioText, guided.hand)
}
