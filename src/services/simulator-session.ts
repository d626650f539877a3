import type { PlayerAction, PlayerRole } from '../core/actions'
import type { BoardTexture } from '../core/board-texture'
import type { CardId } from '../core/cards'
import type { RangeFamilyName } from '../core/range-families'
import type { PreflopScenarioKey } from '../core/spots'
import type { StartingHandKey } from '../core/starting-hands'
import type { PostflopStreet, Street } from '../strategy/action-sequence'

export type MistakeType = 'overfolding' | 'overcalling' | 'underplaying' | 'overplaying'

/** A graded answer. Seats are named, and "" where there is no villain. */
interface SessionAnswer {
  correct: boolean
  /** As the pressed button named it. */
  heroAction: string
  correctAction: string
  heroPosition: string
  villainPosition: string
  mistakeType?: MistakeType
}

export interface PreflopSessionDecision extends SessionAnswer {
  street: 'preflop'
  /** "Facing a 3-bet". */
  preflopActionType: string
  preflopScenarioText: PreflopScenarioKey
  handDescription: StartingHandKey
}

export interface PostflopSessionDecision extends SessionAnswer {
  street: PostflopStreet
  handType: string
  boardTexture: BoardTexture
  potType: string
  numBetsOnStreet: number
  heroOOP: boolean
  facingAction: 'none' | 'bet' | 'raise'
}

export type SessionDecision = PreflopSessionDecision | PostflopSessionDecision

interface LoggedAction {
  actor: PlayerRole
  /** The seat's place in `ALL_SEATS`. Sessions stored by earlier versions name the seat. */
  position: number
  action: PlayerAction
}

/** A hand as it was played: whole, or up to a mistake after the flop. */
export interface SessionHandLogEntry {
  handNumber: number
  trainingMode: string
  scenarioText: string
  actionType: string
  heroPosition: string
  villainPosition: string
  heroOOP: boolean
  heroCards: readonly CardId[]
  villainCards: readonly CardId[]
  boardCards: readonly CardId[]
  stackSize: number
  actionSequence: Readonly<Record<Street, readonly LoggedAction[]>>
  decisions: readonly {
    street: Street
    correct: boolean
    heroAction: string
    correctAction: string
    handType?: string
  }[]
  streetsPlayed: readonly Street[]
  hasMistake: boolean
}

export interface StreetCounts {
  decisions: number
  correct: number
}

/** What a simulator session leaves behind. */
export interface SimulatorSessionStats {
  range: RangeFamilyName
  rangeDisplay: string
  focusArea: 'fullhand' | 'preflop' | 'flop' | 'postflop'
  mode: 'play' | 'practice'
  gameType: 'cash' | 'mtt'
  players: '6-max' | '9-max'
  stackSize: number
  /** What the player says of his experience. */
  level: string
  totalHands: number
  totalDecisions: number
  correctDecisions: number
  mistakes: number
  preflopStats: StreetCounts
  flopStats: StreetCounts
  turnStats: StreetCounts
  riverStats: StreetCounts
  score: number
  durationSeconds: number
  timestamp: Date
  appVersion: string
  platform: string
  decisions: readonly SessionDecision[]
  handLog: readonly SessionHandLogEntry[]
}
