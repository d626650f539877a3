import { PlayerRole } from '../core/actions'
import {
  determinePostflopScenarioHero,
  determinePostflopScenarioVillain,
  wasHeroAggressorOnStreet,
  wasVillainAggressorOnStreet,
} from '../strategy/action-sequence'
import type { PostflopSpot } from '../strategy/gameplan'
import { scenarioTypeOf, type PostflopScenarioType } from '../strategy/scenario-types'
import { calculateSeatStates, potOf } from '../table/chips'
import { actionSequence, BOARD_CARDS, isHeroInPosition, raisesIn, seatsOf, streetOf, type Hand } from './hand'

export function scenarioType(hand: Hand): PostflopScenarioType {
  const raises = raisesIn(hand.streets[0].actions)
  return scenarioTypeOf(raises.length, isHeroInPosition(hand), raises.at(-1)?.actor === PlayerRole.Hero)
}

/** Where one of the two players stands when the gameplan decides for him. */
export function gameplanSpot(hand: Hand, decider: PlayerRole): PostflopSpot {
  const heroDecides = decider === PlayerRole.Hero
  const type = scenarioType(hand)
  const sequence = actionSequence(hand)
  const { street } = streetOf(hand)
  const earlier = hand.streets.slice(0, -1)
  const before = earlier[earlier.length - 1].street
  const { heroPosition: hero, villainPosition: villain } = hand
  const [own, other] = (heroDecides ? [hero, villain] : [villain, hero]).map(position => seatsOf(hand)[position])
  return {
    situation: heroDecides
      ? determinePostflopScenarioHero(type, street, sequence)
      : determinePostflopScenarioVillain(type, street, sequence),
    scenarioType: type,
    opponentAggressedPreviousStreet: heroDecides
      ? wasVillainAggressorOnStreet(sequence, before)
      : wasHeroAggressorOnStreet(sequence, before),
    board: hand.boardCards.slice(0, BOARD_CARDS[street]),
    sequence,
    // A bet that is being faced is no part of the pot.
    stackPot: { heroStack: own.stack, pot: potOf(calculateSeatStates(earlier, hand.stackSize), hand.sizes.anteSize) },
    facingAllIn: other.stack === 0,
  }
}
