import type { PlayerAction } from '../../core/actions'
import type { BoardTexture } from '../../core/board-texture'
import type { CardId } from '../../core/cards'
import type { PostflopStreet } from '../action-sequence'
import type { PostflopDecision } from '../gameplan'
import type { GameplanChart } from '../required-range'

/** One decision after the flop, with what the gameplan's panel tells about it. */
export interface ExplainedSpot extends Pick<PostflopDecision, 'betCount' | 'reason' | 'isSpecialCase'> {
  chart: GameplanChart
  boardTexture: BoardTexture
  /** The name of the hero's hand class. */
  handType: string
  street: PostflopStreet
  action: PlayerAction
  /** What happened so far, line by line. */
  completeScenario: string
  heroHand: readonly CardId[]
  /** Those that lie on the table. */
  board: readonly CardId[]
}
