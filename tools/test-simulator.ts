import { CardsService } from '../src/core/cards.service'
import { GameService } from '../src/core/game.service'
import { PreflopSizingService } from '../src/core/preflop-sizing.service'
import { DEFAULT_FAMILY, type RangeFamilyName } from '../src/core/range-families'
import type { PlayerCount } from '../src/core/seats'
import { stackDepth } from '../src/core/spot-categories'
import { RangeService } from '../src/ranges/range.service'
import { playOn } from '../src/hands/betting'
import { generateFullHandScenario, generateScenario, type Setup } from '../src/hands/deal'
import type { Hand } from '../src/hands/hand'
import { streetsOf } from '../src/simulator/next-hand'
import type { Rules } from '../src/hands/rules'
import type { SimulatorTrainingMode } from '../src/training/simulator-options'
import { cards } from './test-hands'
import { createService } from './test-service'

export function rulesOf(family: RangeFamilyName = DEFAULT_FAMILY): Rules {
  const gameService = new GameService()
  const rangeService = createService(RangeService)
  const rules: Rules = {
    gameService,
    rangeService,
    cardsService: new CardsService(),
    preflopSizingService: createService(PreflopSizingService, { provide: GameService, useValue: gameService }),
  }
  gameService.range = family
  rangeService.selectedPreflopRange = rangeService.tableOfFamily(family)!
  return rules
}

export const setupOf = (rules: Rules, trainingMode: SimulatorTrainingMode, players: PlayerCount = 6): Setup => ({
  number: 1,
  players,
  trainingMode,
  stackSize: stackDepth(rules.gameService.range),
  streetOrder: streetsOf(trainingMode, trainingMode === 'flop'),
})

/** Cards as "Ah Td". What isn't given is dealt. The deck's first two go to the next villain before the flop. */
interface KnownCards {
  hero?: string
  villain?: string
  board?: string
  deck?: string
}

/** A hand with known cards, from a preflop spot or from a line that leads to the flop. */
export function dealt(rules: Rules, setup: Setup, scenarioText: string, known: KnownCards = {}): Hand {
  const fromSpot = setup.trainingMode === 'preflop' || setup.trainingMode === 'full-hand'
  const hand = fromSpot
    ? generateFullHandScenario(rules, setup, scenarioText)
    : generateScenario(rules, setup, scenarioText)!
  return playOn(rules, {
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
