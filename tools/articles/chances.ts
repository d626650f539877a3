import { readFileSync } from 'node:fs'
import { ALL_CARDS, cardOfNumber, convertCardFormat, type CardNumber } from '../../src/core/cards'
import { ClassEquities, gridOfHand } from '../../src/core/class-equities'
import { continuesOnFlop, DrawFilter } from '../../src/core/draw-filter'
import { combosIn } from '../../src/core/equity'
import { inPercent } from '../../src/core/percent'
import { equityAgainstRange } from '../../src/core/showdowns'
import { ALL_HANDS, keepCombos, rangeEntries, type RangeEntry } from '../../src/core/starting-hands'
import { rangeTable } from '../../src/ranges/range-tables'

const classEquities = new ClassEquities(readFileSync('src/assets/preflopRanges/equities.bin'))

function readCards(text = ''): CardNumber[] {
  const cards = text.match(/\S+/g) ?? []
  const wrong = cards.find(card => !ALL_CARDS.includes(card))
  if (wrong) throw new Error(`"${wrong}" is no card`)
  return cards.map(convertCardFormat)
}

/** What calls a bet on the flop: middle pairs, strong draws and better, as in the trainer. */
function callers(range: readonly RangeEntry[], board: readonly CardNumber[]): RangeEntry[] {
  const flop = board.slice(0, 3).map(cardOfNumber)
  return range.map(entry => keepCombos(entry, combo => continuesOnFlop(flop, combo, DrawFilter.MidPairStrongDraw)))
}

/**
 * "win cash_100_pro OpenBTN c1 d9 / h13 s9 c4": how often a hand wins against a range, here on a flop. Before the hand,
 * "called" leaves only what has called a bet on that flop.
 */
export function chanceToWin(what: string): string {
  const [, table, name, called, hand, cards] = /^win (\w+) (\w+)( called)? ([^/]+)(?:\/(.+))?$/.exec(what) ?? []
  const weights = hand && rangeTable(table)[name]
  if (!weights) throw new Error(`{${what}} names no range, or no hand`)
  const hero = readCards(hand)
  const board = readCards(cards)
  const range = rangeEntries(weights)
  const equity =
    board.length > 0
      ? equityAgainstRange(board, hero, combosIn(called ? callers(range, board) : range))
      : classEquities.equity(
          gridOfHand(hero),
          ALL_HANDS.map(type => weights[type] ?? 0),
        )
  return `${inPercent(equity)}%`
}
