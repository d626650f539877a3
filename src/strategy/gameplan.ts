import { PlayerAction } from '../core/actions'
import { bestKicker, BoardTexture, identifyBoardTexture, isBestHandOnBoard } from '../core/board-texture'
import { ACE, CardSet } from '../core/card-set'
import { convertCardFormat, type CardId } from '../core/cards'
import { identifyHandType } from '../core/classify-hand'
import { HandClass } from '../core/hand-classes'
import { getBetActionMultiplier, getRaiseActionMultiplier } from './action-helpers'
import {
  getLastBetAmountFromSequence,
  getPostflopBetCount,
  identifyStreet,
  type ActionSequence,
  type GeneralScenario,
} from './action-sequence'
import { handClassRange } from './hand-class-ranges'
import { generateHandActionExplanation, type ActionWord } from './reasons'
import { getRequiredRangeWhenFacingBet, getRequiredRangeWhenNoBetMade } from './required-range'
import type { PostflopScenarioType } from './scenario-types'

const { AllIn, Bet25, Bet33, Bet66, Bet100, Bet130, Call, Check, Fold, Raise3x, Waiting } = PlayerAction

/** In big blinds at the time of the decision. A bet that is being faced is no part of the pot. */
export interface StackPotInfo {
  heroStack: number
  pot: number
}

/** One decision after the flop, seen from the player who makes it. */
export interface PostflopSpot {
  situation: GeneralScenario
  /** The hero's, also when the villain decides. */
  scenarioType: PostflopScenarioType
  /** Whether the other player was the aggressor on the street before. */
  opponentAggressedPreviousStreet: boolean
  board: readonly CardId[]
  /** Everything done up to this decision. */
  sequence: ActionSequence
  /** Of the player who decides. Without it no bet is too big. */
  stackPot?: StackPotInfo
  facingAllIn?: boolean
}

/** A spot with what the gameplan reads off it. */
export interface GameplanSpot extends PostflopSpot {
  texture: BoardTexture
  /** The bets in the pot. */
  betCount: number
}

export interface PostflopDecision {
  /** `Waiting` where the gameplan has no answer. */
  action: PlayerAction
  betCount: number
  reason: string
  /** It would raise, were there anything to raise. */
  wouldRaise?: boolean
  /** Played this way whatever range the chart asks for. */
  isSpecialCase?: boolean
  /** The bet that the hand's check is preferred to. */
  recommendedBetSize?: PlayerAction
}

export function readSpot(spot: PostflopSpot): GameplanSpot {
  return { ...spot, texture: identifyBoardTexture(spot.board), betCount: getPostflopBetCount(spot.sequence) }
}

/** Reasons that stand above the charts. */
const SPECIAL_CASE_REASONS = {
  checkToAggressor: 'When out of position, you should usually check to aggressor on the previous street.',
  checkSets: 'When out of position, you should usually check sets on the flop to strengthen checking range.',
  callSplit: 'The best hand lies on the board, so nobody can win. With a call you get your half of the pot.',
  callBestKicker:
    'Four of a kind lies on the board, and nobody can have a better card beside it than you. With a call you win, or get your half of the pot.',
}

/** A bet or raise of this share of the stack leaves too little behind to fold later. */
const COMMITTING_SHARE = 0.6

const commits = (bet: number, { heroStack }: StackPotInfo): boolean => bet / heroStack >= COMMITTING_SHARE

const isPaired = (board: readonly CardId[]): boolean => new CardSet(board.map(convertCardFormat)).twice > 0

/** With more of them in the pot, the river's bet is all that is left. */
const MOST_BETS = { SRP: 4, '3BP': 1.5, '4BP': 0.5 }

function plannedBetSize({ scenarioType: { pot }, board, texture, betCount }: GameplanSpot): PlayerAction {
  switch (identifyStreet(board)) {
    case 'flop':
      return pot === '4BP' ? Bet25 : Bet33
    case 'turn':
      if (pot === '4BP' || betCount >= 2.5) return Bet25
      return pot === 'SRP' && texture === BoardTexture.HighCard && !isPaired(board) ? Bet130 : Bet66
    case 'river':
      return betCount <= MOST_BETS[pot] ? Bet100 : AllIn
  }
}

function computeRecommendedBetSize(spot: GameplanSpot): PlayerAction {
  const size = plannedBetSize(spot)
  if (!spot.stackPot) return size
  const { pot } = spot.stackPot
  const share = getBetActionMultiplier(size)
  if (share !== undefined && !commits(pot * share, spot.stackPot)) return size
  return commits(pot, spot.stackPot) ? AllIn : Bet100
}

const actionsOnStreet = ({ sequence, board }: GameplanSpot) => sequence[identifyStreet(board)]

const isFacingAllIn = (spot: GameplanSpot): boolean =>
  spot.facingAllIn || actionsOnStreet(spot).at(-1)?.action === AllIn

function explain(spot: GameplanSpot, handClass: HandClass, action: ActionWord): string {
  const { texture, scenarioType } = spot
  return generateHandActionExplanation(action, {
    handClass,
    texture,
    street: identifyStreet(spot.board),
    inPosition: scenarioType.heroInPosition,
    facingAllIn: isFacingAllIn(spot),
  })
}

function decideWhenNoBetMade(spot: GameplanSpot, handClass: HandClass): PostflopDecision {
  const { texture, betCount } = spot
  const size = computeRecommendedBetSize(spot)
  const range = handClassRange(getRequiredRangeWhenNoBetMade(texture, betCount), texture)
  if (range.bet.includes(handClass)) return { action: size, betCount, reason: explain(spot, handClass, 'bet') }
  return { action: Check, betCount, reason: explain(spot, handClass, 'check'), recommendedBetSize: size }
}

/** Over an all-in there is no raise, and one that commits the stack is an all-in itself. */
function decideToRaise(spot: GameplanSpot, handClass: HandClass): PostflopDecision {
  const { betCount, stackPot } = spot
  const reason = explain(spot, handClass, 'raise')
  if (isFacingAllIn(spot)) {
    const note = '(Facing All-In, so we call instead of raise/bet.)'
    return { action: Call, betCount, reason: `${reason} ${note}`, wouldRaise: true }
  }
  const faced = stackPot ? getLastBetAmountFromSequence(actionsOnStreet(spot), stackPot.pot) : 0
  if (stackPot && commits(faced * getRaiseActionMultiplier(Raise3x)!, stackPot)) {
    const note = '(Raise would use 60%+ of stack, so we go all-in.)'
    return { action: AllIn, betCount, reason: `${reason.replace('raise', 'go all-in')} ${note}` }
  }
  return { action: Raise3x, betCount, reason }
}

/** A hand that can't lose is never folded, however little it adds to the board. */
function reasonToCall({ board }: GameplanSpot, handClass: HandClass): string | undefined {
  if (isBestHandOnBoard(board)) return SPECIAL_CASE_REASONS.callSplit
  const kicker = bestKicker(board)
  const unbeaten = kicker === ACE ? HandClass.AceHigh : HandClass.KingHigh
  return kicker && handClass === unbeaten ? SPECIAL_CASE_REASONS.callBestKicker : undefined
}

function decideWhenFacingBet(spot: GameplanSpot, handClass: HandClass): PostflopDecision {
  const { texture, betCount } = spot
  const range = handClassRange(getRequiredRangeWhenFacingBet(texture, betCount), texture)
  if (range.raise.includes(handClass)) return decideToRaise(spot, handClass)
  if (range.call.includes(handClass)) return { action: Call, betCount, reason: explain(spot, handClass, 'call') }
  const reason = reasonToCall(spot, handClass)
  if (reason) return { action: Call, betCount, reason, isSpecialCase: true }
  return { action: Fold, betCount, reason: explain(spot, handClass, 'fold') }
}

/** Out of position some hands are checked whatever the chart says. */
function reasonToCheck({ opponentAggressedPreviousStreet, board }: GameplanSpot, hand: HandClass): string | undefined {
  if (opponentAggressedPreviousStreet) return SPECIAL_CASE_REASONS.checkToAggressor
  const isSet = hand === HandClass.TopSet || hand === HandClass.NotTopSet
  return identifyStreet(board) === 'flop' && isSet ? SPECIAL_CASE_REASONS.checkSets : undefined
}

/** What the gameplan does with a hand of that class, and why. */
export function decide(spot: GameplanSpot, handClass: HandClass): PostflopDecision {
  switch (spot.situation) {
    case 'IP facing check':
      return decideWhenNoBetMade(spot, handClass)
    case 'OOP first to act': {
      const reason = reasonToCheck(spot, handClass)
      if (!reason) return decideWhenNoBetMade(spot, handClass)
      const recommendedBetSize = computeRecommendedBetSize(spot)
      return { action: Check, betCount: spot.betCount, reason, isSpecialCase: true, recommendedBetSize }
    }
    case 'IP facing bet/raise':
    case 'OOP facing bet/raise':
      return decideWhenFacingBet(spot, handClass)
    default:
      return { action: Waiting, betCount: 0, reason: 'Scenario undefined.' }
  }
}

export const determinePostflopAction = (spot: PostflopSpot, holeCards: readonly CardId[]): PostflopDecision =>
  decide(readSpot(spot), identifyHandType(holeCards, spot.board))
