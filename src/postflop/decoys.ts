import { PlayerAction } from '../core/actions'
import { pickWeightedActionIndex } from '../core/chance'
import type { Setup } from '../hands/hand'
import type { PostflopStreet } from '../strategy/action-sequence'

const { Bet25, Bet33, Bet66, Bet100, Bet130 } = PlayerAction

type Sizes = readonly (readonly [size: PlayerAction, chance: number])[]

/** What BET can say where a check is right, whatever the pot. */
const SIZES: Readonly<Record<PostflopStreet, Sizes>> = {
  flop: [
    [Bet25, 0.3],
    [Bet33, 0.7],
  ],
  turn: [
    [Bet66, 0.5],
    [Bet130, 0.5],
  ],
  river: [[Bet100, 1]],
}

const draw = (sizes: Sizes): PlayerAction => sizes[pickWeightedActionIndex(sizes.map(([, chance]) => chance))][0]

export const drawDecoys = (): Setup['decoys'] => ({
  flop: draw(SIZES.flop),
  turn: draw(SIZES.turn),
  river: draw(SIZES.river),
})
