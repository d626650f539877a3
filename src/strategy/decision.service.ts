import { Injectable } from '@angular/core'
import * as actions from './action-helpers'
import * as sequence from './action-sequence'
import { determinePostflopAction } from './gameplan'
import { getActionSequencePreflopAndFlop } from './preflop-sequences'
import * as scenarios from './scenario-types'
import * as villain from './villain-first-action'

/** The gameplan under one name, for the screens that play and grade by it. It keeps no hand between calls. */
@Injectable({ providedIn: 'root' })
export class DecisionService {
  readonly determinePostflopAction = determinePostflopAction

  readonly mapTextScenarioToType = scenarios.mapTextScenarioToType
  readonly mapToScenarioType = scenarios.mapToScenarioType
  readonly scenarioTypeToString = scenarios.scenarioTypeToString
  readonly isSRP = scenarios.isSRP
  readonly is3BP = scenarios.is3BP
  readonly is4BP = scenarios.is4BP
  readonly isHeroInPosition = scenarios.isHeroInPosition

  readonly isBetAction = actions.isBetAction
  readonly isRaiseAction = actions.isRaiseAction
  readonly isBetOrRaiseAction = actions.isBetOrRaiseAction
  readonly isAllInAction = actions.isAllInAction
  readonly getBetSize = actions.getBetSize
  readonly getBetFraction = actions.getBetFraction
  readonly convertFractionToBetCount = actions.convertFractionToBetCount
  readonly getBetActionMultiplier = actions.getBetActionMultiplier
  readonly getRaiseActionMultiplier = actions.getRaiseActionMultiplier
  readonly convertActionToString = actions.convertActionToString

  readonly identifyStreet = sequence.identifyStreet
  readonly isFlop = sequence.isFlop
  readonly isTurn = sequence.isTurn
  readonly isRiver = sequence.isRiver
  readonly getPostflopBetCount = sequence.getPostflopBetCount
  readonly computeBetCount = sequence.getPostflopBetCount
  readonly getLastBetFraction = sequence.getLastBetFraction
  readonly getLastBetAmountFromSequence = sequence.getLastBetAmountFromSequence
  readonly wasHeroAggressorOnStreet = sequence.wasHeroAggressorOnStreet
  readonly wasVillainAggressorOnStreet = sequence.wasVillainAggressorOnStreet
  readonly isHeroFacingBet = sequence.isHeroFacingBet
  readonly determinePostflopScenarioHero = sequence.determinePostflopScenarioHero
  readonly determinePostflopScenarioVillain = sequence.determinePostflopScenarioVillain
  readonly stringifyActionSequence = sequence.stringifyActionSequence

  readonly getActionSequencePreflopAndFlop = getActionSequencePreflopAndFlop
  readonly getRandomVillainFlopAction = villain.getRandomVillainFlopAction
  readonly getRandomVillainTurnAction = villain.getRandomVillainTurnAction
  readonly getRandomVillainRiverAction = villain.getRandomVillainRiverAction
}
