/*
 * Checks the kept lists of postflop hands against the ranges that they are dealt from. One test
 * deals the start of a list again and compares the bytes, one counts lines, cards and streets over
 * the whole list, and one works out the equities by another route. The last two load their hands
 * through a stubbed fetch that reads from src, so the stub has to stand before the first list is
 * asked for.
 */
import { readFileSync } from 'node:fs'
import { describe, expect, test, vi } from 'vitest'
import { convertCardFormat, getFirstCard, getSecondCard, type CardId } from '../../src/core/cards'
import { ClassEquities } from '../../src/core/class-equities'
import { continuesOnFlop, continuesWithInScenario } from '../../src/core/draw-filter'
import { evaluateHandvsRangeEquity } from '../../src/core/equity'
import { compareHands, evaluateHand } from '../../src/core/made-hands'
import { getOpponentRangeHandreadingNew } from '../../src/core/postflop-lines'
import { type RangeFamilyName } from '../../src/core/range-families'
import { keepCombos, rangeEntries, withoutCards, type RangeEntry } from '../../src/core/starting-hands'
import { getHandreadingHandsLocal, HANDREADING_LINES, type HandreadingHand } from '../../src/hands/handreading-hands'
import { rangeTable } from '../../src/ranges/range-tables'
import { dealList, HAND_LISTS, pack } from './hand-list'

/**
 * 834 hands for each of the twelve lines. It is also the step from one value of a hand to its next
 * in the file, as `pack` writes value by value.
 */
const HANDS = 10_008

vi.stubGlobal('fetch', async (file: string) => new Response(readFileSync(`src/${file}`)))
const allOf = async (family: RangeFamilyName): Promise<HandreadingHand[]> =>
  (await getHandreadingHandsLocal(family, 0, Infinity))!

const deck: CardId[] = ['h', 'c', 'd', 's'].flatMap(suit => Array.from({ length: 13 }, (_, rank) => suit + (rank + 1)))

/** The hero's equity with one card to come or none, counted one by one. */
function countOut(board: readonly CardId[], hero: readonly CardId[], range: readonly RangeEntry[]): number {
  let met = 0
  let won = 0
  for (const { cards, weight } of range) {
    for (const combo of cards) {
      const opponent = [getFirstCard(combo), getSecondCard(combo)]
      const known = [...board, ...hero, ...opponent].map(convertCardFormat)
      // Cards are compared after conversion, so that one card in two notations counts as the same.
      // On the turn eight are known, which leaves 44 rivers.
      const rivers = deck.filter(card => !known.includes(convertCardFormat(card)))
      const boards = board.length === 5 ? [board] : rivers.map(river => [...board, river])
      for (const full of boards) {
        met += weight
        // A win counts 2, a tie 1, a loss 0, hence the 50 at the end: 30 wins and 4 ties in 44
        // rivers make 64, and 50 * 64 / 44 is 72.7 %.
        won +=
          weight * (1 + Math.sign(compareHands(evaluateHand(...full, ...hero), evaluateHand(...full, ...opponent))))
      }
    }
  }
  return (50 * won) / met
}

describe.each([
  ['cash', 'Cash - 100 bb Pro'],
  ['mtt_100', 'MTT - 100 bb KVX'],
] as const)('the list %s', (name, family) => {
  test('is dealt from the ranges as they are now (if not: npm run hands)', async () => {
    const classEquities = new ClassEquities(readFileSync('src/assets/preflopRanges/equities.bin'))
    const dealing = dealList(rangeTable(HAND_LISTS[name]), classEquities)
    // One round is enough: the ranges are part of the seed, so a changed range alters the first
    // hands already.
    const dealt = Array.from({ length: HANDREADING_LINES.length }, () => dealing.next().value as number[])
    const file = readFileSync(`src/assets/postflopHands/${name}.bin`)
    // Value 2 of hand 5 lies at byte 2 * 10,008 + 5 = 20,021.
    const kept = dealt.map((hand, position) => hand.map((_, value) => file[value * HANDS + position]))
    expect(pack(kept)).toEqual(pack(dealt))
  })

  test('has every line equally often, no card twice, and on each street as many hands ahead as behind', async () => {
    const hands = await allOf(family)
    expect(hands).toHaveLength(HANDS)
    for (const line of HANDREADING_LINES) {
      expect(hands.filter(({ scenario }) => scenario === line)).toHaveLength(HANDS / HANDREADING_LINES.length)
    }
    expect(hands.filter(({ board, yourCards }) => new Set([...board, ...yourCards]).size < 7)).toEqual([])
    for (const street of ['flopEquity', 'turnEquity', 'riverEquity'] as const) {
      const ahead = hands.filter(hand => hand[street] > 50).length / HANDS
      // One digit means less than 0.05 away, so 45 to 55 % passes.
      expect(ahead, street).toBeCloseTo(0.5, 1)
    }
  })

  test('tells the equities against the range that the player is shown', async () => {
    const table = rangeTable(HAND_LISTS[name])
    for (const hand of (await allOf(family)).slice(5000, 5000 + HANDREADING_LINES.length)) {
      const { scenario, board, yourCards } = hand
      const [flop, turn] = [board.slice(0, 3), board.slice(0, 4)]
      const whole = rangeEntries(table[getOpponentRangeHandreadingNew(scenario)!])
      const onFlop = withoutCards(whole, [...yourCards, ...flop])
      const filter = continuesWithInScenario(scenario)
      const goesOn = onFlop.map(entry => keepCombos(entry, combo => continuesOnFlop(flop, combo, filter)))
      // The flop is asked against the whole range, turn and river against what goes on after it.
      const equities = [
        evaluateHandvsRangeEquity(flop, onFlop, yourCards),
        countOut(turn, yourCards, withoutCards(goesOn, turn)),
        countOut(board, yourCards, withoutCards(goesOn, board)),
      ]
      const told = [hand.flopEquity, hand.turnEquity, hand.riverEquity]
      // The list tells whole percents, so rounding alone may take up to 0.5.
      told.forEach((equity, street) => expect(Math.abs(equity - equities[street]), scenario).toBeLessThan(0.56))
    }
  })
})
