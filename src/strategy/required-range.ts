import { BoardTexture } from '../core/board-texture'
import { RangeRequirement } from './hand-class-ranges'

/** Facing a check or first to act, and facing a bet: the gameplan has one chart for each. */
export type GameplanChart = 'noBet' | 'bet'

/** A span of the count of bets in the pot, its bounds included. */
export interface BetCountColumn {
  key: string
  label: string
  from: number
  to: number
}

export interface Chart {
  columns: readonly BetCountColumn[]
  rows: Readonly<Record<BoardTexture, readonly RangeRequirement[]>>
}

const column = (key: string, from: number, to = from): BetCountColumn => ({
  key,
  label: key.replace('-', '–'),
  from,
  to,
})

const { Loose, Tight, LoosePlus: LooseP, TightPlus: TightP } = RangeRequirement

/** How strong a range each board asks for, by the bets that are in the pot. */
// prettier-ignore
export const CHARTS: Readonly<Record<GameplanChart, Chart>> = {
  noBet: {
    columns: [column('0', 0), column('0.5-1.5', 0.5, 1.5), column('2+', 2, Infinity)],
    rows: {
      //                                 0       0.5–1.5 2+
      [BoardTexture.ThreePairedCards]:  [Tight,  Tight,  TightP],
      [BoardTexture.FourFlushCards]:    [Tight,  TightP, TightP],
      [BoardTexture.FourStraightCards]: [Tight,  TightP, TightP],
      [BoardTexture.ThreeFlushCards]:   [Tight,  Tight,  Tight],
      [BoardTexture.LowCards]:          [Loose,  Loose,  Tight],
      [BoardTexture.HighCard]:          [LooseP, Loose,  Tight],
    },
  },
  bet: {
    // The count is still 0 when the only bet so far is an all-in.
    columns: [column('0', 0), column('0.5', 0.5), column('1-2', 1, 2), column('2.5+', 2.5, Infinity)],
    rows: {
      //                                 0       0.5     1–2     2.5+
      [BoardTexture.ThreePairedCards]:  [Tight,  Tight,  Tight,  TightP],
      [BoardTexture.FourFlushCards]:    [Loose,  Tight,  TightP, TightP],
      [BoardTexture.FourStraightCards]: [Loose,  Tight,  Tight,  TightP],
      [BoardTexture.ThreeFlushCards]:   [Loose,  Tight,  Tight,  Tight],
      [BoardTexture.LowCards]:          [Loose,  LooseP, Loose,  Tight],
      [BoardTexture.HighCard]:          [Loose,  Loose,  Tight,  Tight],
    },
  },
}

function requiredRange(chart: GameplanChart, texture: BoardTexture, betCount: number): RangeRequirement {
  const { columns, rows } = CHARTS[chart]
  return rows[texture][columns.findIndex(({ from, to }) => from <= betCount && betCount <= to)] ?? Loose
}

export const getRequiredRangeWhenNoBetMade = (texture: BoardTexture, betCount: number): RangeRequirement =>
  requiredRange('noBet', texture, betCount)
export const getRequiredRangeWhenFacingBet = (texture: BoardTexture, betCount: number): RangeRequirement =>
  requiredRange('bet', texture, betCount)
