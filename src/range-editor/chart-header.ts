import type { PreflopSizingService } from '../core/preflop-sizing.service'
import { TablePosition } from '../core/seats'
import { scenarioRow } from './scenarios'
import type { ViewedContext } from './viewed-context'

/** "CO Open", "CO vs BTN 3-bet": whose decision it is, and what it answers. */
export function chartContextTitle({ scenario, showVillain, yourPosition, opponentPosition }: ViewedContext): string {
  const seats = showVillain ? `${yourPosition} vs ${opponentPosition}` : yourPosition
  return `${seats} ${scenarioRow(scenario).title}`
}

/** The size of the hero's raise, or of the all-in that he faces: "Open 2.5bb", "4-bet jam". */
export function chartPrimarySizeLabel(context: ViewedContext, sizing: PreflopSizingService): string {
  const family = context.selectedBuiltInRange
  const hero = TablePosition[context.yourPosition]
  const villain = TablePosition[context.opponentPosition]
  const labelOf = (action: string, size: number) => `${action} ${size >= context.stack ? 'jam' : formatBb(size)}`
  switch (context.scenario) {
    case 'Unopened':
      return labelOf('Open', sizing.getOpenRaise(hero, family))
    case 'Facing_Raise':
      return labelOf('3-bet', sizing.getThreeBet(hero, villain, family))
    case 'Facing_3bet':
      return labelOf('4-bet', sizing.getFourBet(hero, villain, hero, family))
    case 'Facing_4bet':
      return labelOf('5-bet', sizing.getFiveBet(family))
    case 'Facing_5bet':
      return labelOf('vs 5-bet', sizing.getFiveBet(family))
  }
}

const formatBb = (size: number): string => `${Math.round(10 * size) / 10}bb`
