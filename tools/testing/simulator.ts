import { sizesOfFamily } from '../../src/core/preflop-sizes'
import { DEFAULT_FAMILY, findFamily, type RangeFamilyName } from '../../src/core/range-families'
import { playOn } from '../../src/hands/betting'
import { generateFullHandScenario, generateScenario } from '../../src/hands/deal'
import type { Hand, Setup } from '../../src/hands/hand'
import { rangeTable } from '../../src/ranges/range-tables'
import { stackDepth, type SimulatorTrainingMode } from '../../src/training/simulator-options'
import { cards } from './hands'

const STREETS: Readonly<Record<SimulatorTrainingMode, Setup['streetOrder']>> = {
  preflop: ['preflop'],
  flop: ['preflop', 'flop'],
  postflop: ['preflop', 'flop', 'turn', 'river'],
  'full-hand': ['preflop', 'flop', 'turn', 'river'],
}

/** Own collections are played by the built-in table that they are copied from. */
export const setupOf = (
  trainingMode: SimulatorTrainingMode,
  { range = DEFAULT_FAMILY, ...others }: Partial<Setup> & { range?: RangeFamilyName } = {},
): Setup => ({
  number: 1,
  players: 6,
  trainingMode,
  range,
  rangeTable: rangeTable(findFamily(range)?.table ?? 'cash_100'),
  sizes: sizesOfFamily(range),
  stackSize: stackDepth(range),
  rng: 'Off',
  streetOrder: STREETS[trainingMode],
  ...others,
})

/** Cards as "Ah Td". What isn't given is dealt. The deck's first two go to the next villain before the flop. */
interface KnownCards {
  hero?: string
  villain?: string
  board?: string
  deck?: string
}

/** A hand with known cards, from a preflop spot or from a line that leads to the flop. */
export function dealt(setup: Setup, scenarioText: string, known: KnownCards = {}): Hand {
  const fromSpot = setup.trainingMode === 'preflop' || setup.trainingMode === 'full-hand'
  const hand = fromSpot ? generateFullHandScenario(setup, scenarioText) : generateScenario(setup, scenarioText)!
  return playOn({
    ...hand,
    heroHand: known.hero ? cards(known.hero) : hand.heroHand,
    villainHand: known.villain ? cards(known.villain) : hand.villainHand,
    boardCards: known.board ? cards(known.board) : hand.boardCards,
    deck: [...(known.deck ? cards(known.deck) : []), ...hand.deck],
    streets: hand.streets.slice(0, 1),
    decisions: [],
    ending: undefined,
  })
}
