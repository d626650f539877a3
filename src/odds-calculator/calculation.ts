import { convertCardFormat } from '../core/cards'
import type { EquityCalculatorService } from '../core/equity-calculator.service'
import type { EquityQuestion, Holding } from '../core/hero-equity'
import { inPercent } from '../core/percent'
import { countOuts, type Outs } from './outs'
import { awaited, isEmpty, weightsOf } from './side-range'
import { BOARD, cardsIn, dealFlop, HANDS, type SideName, type Situation } from './situation'

export interface Result {
  /** The situation it was made from. */
  of: Situation
  /** The hero's equity in percent, with one decimal. */
  yourHandBetter: number
  /** The same as it is shown, in whole percent. 48.49 % is 48, though with one decimal it is 48.5. */
  yourHandBetterInteger: number
  outs?: Outs
}

export type EquityMode = 'hand_vs_hand' | 'hand_vs_range' | 'range_vs_range'

export function getEquityMode({ hero, villain }: Situation): EquityMode {
  if (hero.isRange && villain.isRange) return 'range_vs_range'
  return hero.isRange || villain.isRange ? 'hand_vs_range' : 'hand_vs_hand'
}

/** Mixed strategies, by the name of the family: those of a player's own count too. */
export const hasMixedFamily = ({ hero, villain }: Situation): boolean =>
  [hero, villain].some(({ isRange, range }) => isRange && /GTO|Pro/.test(range.family))

export const NOT_LOADED = 'Your own range has not been loaded yet.'

/** A side that has its range or both its cards. */
export const isReady = (situation: Situation, name: SideName): boolean =>
  situation[name].isRange || cardsIn(situation, HANDS[name]).length === 2

/** What the player still has to do before there is something to calculate. */
export function whatIsMissing(situation: Situation): string | undefined {
  const { hero, villain } = situation
  if (!isReady(situation, 'hero')) return 'You need to select your cards or range.'
  if (!isReady(situation, 'villain')) return "You need to select Villain's cards or range."
  if ([hero, villain].some(({ isRange, range }) => isRange && awaited(range))) return NOT_LOADED
  const flop = cardsIn(situation, BOARD.slice(0, 3))
  if (flop.length === 1 || flop.length === 2) return 'You need to select at least three board cards.'
  if ([hero, villain].some(({ isRange, range }) => isRange && isEmpty(range)))
    return 'Select a range that is not empty.'
  return undefined
}

/** Two known hands meet on the streets that are dealt without a gap. A range also knows a turn or river card alone. */
function boardOf(situation: Situation) {
  const board = cardsIn(situation, BOARD)
  if (getEquityMode(situation) !== 'hand_vs_hand') return board
  const gap = BOARD.findIndex(slot => !situation.cards[slot])
  return gap < 0 ? board : board.slice(0, gap)
}

function holdingOf(situation: Situation, name: SideName): Holding {
  const { isRange, range } = situation[name]
  return isRange ? { range: weightsOf(range) } : { cards: cardsIn(situation, HANDS[name]).map(convertCardFormat) }
}

export const questionOf = (situation: Situation): EquityQuestion => ({
  board: boardOf(situation).map(convertCardFormat),
  hero: holdingOf(situation, 'hero'),
  villain: holdingOf(situation, 'villain'),
})

/** Of two known hands with one or two cards to come. */
export function outsOf(situation: Situation): Outs | undefined {
  const board = boardOf(situation)
  if (getEquityMode(situation) !== 'hand_vs_hand' || board.length < 3 || board.length > 4) return undefined
  return countOuts(cardsIn(situation, HANDS.hero), cardsIn(situation, HANDS.villain), board)
}

type Equities = Pick<EquityCalculatorService, 'startEquityCalculation'>

/** Nothing when the player has asked for something else meanwhile. */
export async function calculate(of: Situation, equities: Equities): Promise<Result | undefined> {
  const equity = await equities.startEquityCalculation(questionOf(of))
  if (equity === undefined) return undefined
  return {
    of,
    yourHandBetter: inPercent(equity, 1, 1),
    yourHandBetterInteger: inPercent(equity),
    outs: outsOf(of),
  }
}

/** Deals flops until one leaves the hero 3 to 8 points away from an even chance, but no more than 500. */
export async function findCloseFlop(situation: Situation, equities: Equities): Promise<Result | undefined> {
  let result: Result | undefined
  for (let flops = 0; flops < 500; flops++) {
    result = await calculate(dealFlop(situation), equities)
    const distance = Math.abs((result?.yourHandBetter ?? 50) - 50)
    if (!result || (distance >= 3 && distance < 8)) break
  }
  return result
}
