/*
 * Says which gameplans and stacks each game type offers, and turns a complete choice into the name
 * of the range family to load. Cash games have four gameplans and one stack, tournaments two
 * gameplans and several stacks.
 */
import { STACK_DEPTHS, type RangeFamilyName, type StackDepth } from '../core/range-families'
import type { SimulatorTrainingMode } from '../training/simulator-options'

export type GameType = 'cash' | 'mtt'
export type RangeType = 'kvx' | 'simple' | 'pro' | 'gto'
export type OpeningSize = '2.5bb' | '2bb' | '3bb'

export const gameplanOptions: readonly RangeType[] = ['kvx', 'simple', 'pro', 'gto']
export const openingSizeOptions: readonly OpeningSize[] = ['2.5bb', '2bb', '3bb']

export const getPreflopGameplanOptions = (gameType: GameType): readonly RangeType[] =>
  gameType === 'cash' ? gameplanOptions : ['kvx', 'gto']

/** Short stacks are played before the flop only. */
export const getStackOptions = (gameType: GameType, trainingMode: SimulatorTrainingMode): readonly StackDepth[] =>
  gameType === 'mtt' && trainingMode === 'preflop' ? [...STACK_DEPTHS].reverse() : [100]

const CASH_STYLES: Record<RangeType, string> = { kvx: 'KVX', simple: 'Simple', pro: 'Pro', gto: 'GTO' }
/**
 * 2.5bb is the plain family, so it adds nothing to the name.
 */
const GTO_OPENINGS: Record<OpeningSize, string> = { '2.5bb': '', '2bb': ' 2bb', '3bb': ' 3bb' }

export interface RangeChoice {
  gameType: GameType
  preflopGameplan: RangeType
  stackSize: StackDepth
  openingSize: OpeningSize
}

/**
 * An mtt choice of 20 and 'gto' gives "MTT - 20 bb GTO", and any gameplan but 'gto' counts as KVX
 * there. Cash ignores the stack, and the opening size counts for 'gto' only.
 */
export function familyOf({ gameType, preflopGameplan, stackSize, openingSize }: RangeChoice): RangeFamilyName {
  if (gameType === 'mtt') return `MTT - ${stackSize} bb ${preflopGameplan === 'gto' ? 'GTO' : 'KVX'}`
  return `Cash - 100 bb ${CASH_STYLES[preflopGameplan]}${preflopGameplan === 'gto' ? GTO_OPENINGS[openingSize] : ''}`
}
