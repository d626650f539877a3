import type { DecisionChart } from '../ranges/decision-chart'
import type { Result } from './calculation'
import { chartOf } from './side-range'
import { HANDS, type SideName, type Situation, type Slot } from './situation'

const TITLES = { hero: 'Hero', villain: 'Villain' } as const

/** What the page shows of a side beside the board. */
export interface SideView {
  name: SideName
  title: string
  /** The title, and how many outs the side has when it is behind. */
  label: string
  /** How often it wins, in whole percent. */
  equity?: number
  slots: readonly Slot[]
  /** Its range, in place of the cards. */
  chart?: DecisionChart
}

export function viewOfSide(name: SideName, situation: Situation, result: Result | undefined): SideView {
  const title = TITLES[name]
  const { isRange, range } = situation[name]
  const isBehind = result?.outs && result.outs.currentBestHand !== title
  const heroEquity = result?.yourHandBetterInteger
  return {
    name,
    title,
    label: isBehind ? `${title}: ${result.outs!.outsCards.length} outs` : title,
    equity: name === 'villain' && heroEquity !== undefined ? 100 - heroEquity : heroEquity,
    slots: HANDS[name],
    chart: isRange ? chartOf(range) : undefined,
  }
}
