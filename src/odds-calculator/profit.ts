import { inPercent } from '../core/percent'

export type OddsMode = 'calling' | 'raising'

/** What the player has typed. An empty field is null. */
export type Bets = Readonly<Record<'pot' | 'call' | 'foldPercentage' | 'heroStack' | 'villainStack', number | null>>

export const NO_BETS: Bets = { pot: null, call: null, foldPercentage: null, heroStack: null, villainStack: null }

export interface Profit {
  mode: OddsMode
  isProfitable: boolean
  /** With one decimal. */
  EV: string
  /** How often a call has to win, in whole percent. */
  breakEvenPercentage?: number
}

const withOneDecimal = (value: number): string => (Number(value.toFixed(1)) || 0).toFixed(1)

/** What a call, or an all-in that the villain may fold to, is worth. Nothing while a field is empty or 0. */
export function calculateProfitability(mode: OddsMode, bets: Bets, equity: number): Profit | undefined {
  const { pot, call, foldPercentage, heroStack, villainStack } = bets
  const wins = equity / 100
  if (mode === 'calling') {
    if (!pot || !call) return undefined
    const breakEvenPercentage = inPercent(call, call + pot)
    const EV = withOneDecimal(wins * pot - (1 - wins) * call)
    return { mode, isProfitable: breakEvenPercentage < equity, EV, breakEvenPercentage }
  }
  if (!pot || !foldPercentage || !heroStack || !villainStack) return undefined
  const folds = foldPercentage / 100
  const EV = withOneDecimal(pot * folds + (1 - folds) * (wins * (pot + villainStack) - (1 - wins) * heroStack))
  return { mode, isProfitable: Number(EV) >= 0, EV }
}
