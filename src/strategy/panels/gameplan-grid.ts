import type { BoardTexture } from '../../core/board-texture'
import type { RangeRequirement } from '../hand-class-ranges'
import { CHARTS, type BetCountColumn, type Chart, type GameplanChart } from '../required-range'

/** A chart as the panels show it, the rows in the order in which the textures are told apart. */
export interface GameplanGrid {
  columns: readonly BetCountColumn[]
  rows: readonly { texture: BoardTexture; tiers: readonly RangeRequirement[] }[]
}

function gridOf({ columns, rows }: Chart, hiddenColumns = 0): GameplanGrid {
  return {
    columns: columns.slice(hiddenColumns),
    rows: (Object.keys(rows) as BoardTexture[]).map(texture => ({
      texture,
      tiers: rows[texture].slice(hiddenColumns),
    })),
  }
}

/** Without the column of a lone all-in: the panels count that among the small bets. */
export const GAMEPLAN_GRIDS: Readonly<Record<GameplanChart, GameplanGrid>> = {
  noBet: gridOf(CHARTS.noBet),
  bet: gridOf(CHARTS.bet, 1),
}

/** The column that a count of bets belongs to. */
export function mapBetsToColumnKey(chart: GameplanChart, bets: number): string {
  const { columns } = GAMEPLAN_GRIDS[chart]
  const column = columns.find(({ from, to }) => from <= bets && bets <= to)
  const outside = chart === 'noBet' || bets < 1 ? columns[0] : columns[2]
  return (column ?? outside).key
}

/** One cell of a chart. The texture may be any text; the gameplan knows six. */
export interface GameplanCell {
  texture: string
  columnKey: string
}

export const columnOfCell = (chart: GameplanChart, { columnKey }: GameplanCell): number =>
  GAMEPLAN_GRIDS[chart].columns.findIndex(({ key }) => key === columnKey)

/** None for a texture that the gameplan doesn't know. */
export function tierOfCell(chart: GameplanChart, cell: GameplanCell): RangeRequirement | undefined {
  return GAMEPLAN_GRIDS[chart].rows.find(row => row.texture === cell.texture)?.tiers[columnOfCell(chart, cell)]
}

/** The style of a tier: "Tight+" is tight-plus. */
export const getRangeClass = (tier: string): string => tier.toLowerCase().replace('+', '-plus')
