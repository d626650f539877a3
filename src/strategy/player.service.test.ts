/*
 * Exercises PlayerService from filling its lists to narrowing the villain's, then compares the
 * classing of combos in groups with the classing of single hands. playerWith puts a range into the
 * shared RangeService under the name Test and fills the villain's list from it, so the service
 * tests start there before they fill more lists or take cards away. Board cards come out before an
 * action narrows the range, and the expected combo counts depend on that order.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { cards, hand } from '../../tools/test-hands'
import { createService } from '../../tools/test-service'
import { reformatHand } from '../core/cards'
import { identifyHandType } from '../core/classify-hand'
import { ALL_HANDS, comboIds, type HandWeights } from '../core/starting-hands'
import { RangeService } from '../ranges/range.service'
import type { ActionSequence, GeneralScenario } from './action-sequence'
import { classifyCombos } from './combo-classes'
import { PlayerService } from './player.service'
import { PostflopScenarioType } from './scenario-types'

const log = vi.spyOn(console, 'log').mockReturnValue()
const warn = vi.spyOn(console, 'warn').mockReturnValue()
// Forgets the calls but keeps both consoles silent. Without this, a warning from an earlier test
// would fail the check that none was given.
beforeEach(() => {
  log.mockClear()
  warn.mockClear()
})

const ranges = createService(RangeService)
/**
 * Each call replaces the whole table in the shared service, so Test is the only name a later fill
 * can find there.
 */
function playerWith(range: HandWeights): PlayerService {
  ranges.selectedPreflopRange = { Test: range }
  const player = createService(PlayerService, { provide: RangeService, useValue: ranges })
  player.setHandsFromRangeCollection('Test', 'opponentStartingHands')
  return player
}
const combosIn = (player: PlayerService) => player.opponentStartingHands.flatMap(entry => entry.cards)

describe('filling', () => {
  test('every hand of positive weight is there with its combos, its share and its weight', () => {
    const player = playerWith({ AA: 1, KK: 0, AKs: 0.01, AKo: 0.5 })
    // The three entries take the place of the first three empty ones, so the length stays at 169.
    expect(player.opponentStartingHands).toHaveLength(169)
    // The share counts combos out of 1326 whatever their weight: 6 give 0.45 percent, 4 give 0.3,
    // and 12 give 0.9 even for AKo at weight 0.5. KK has weight 0 and gets no entry, so AKs comes
    // right after AA.
    expect(player.opponentStartingHands.slice(0, 4)).toEqual([
      { handType: 'AA', cards: comboIds('AA'), percent: 0.45, weight: 1 },
      { handType: 'AKs', cards: ['c14c13', 'd14d13', 'h14h13', 's14s13'], percent: 0.3, weight: 0.01 },
      { handType: 'AKo', cards: comboIds('AKo'), percent: 0.9, weight: 0.5 },
      { handType: '', cards: [], percent: 0, weight: 0 },
    ])
  })

  test('a range that is missing fills nothing, and says so; an empty one fills nothing', () => {
    // An object with nothing but zero weights is still truthy, so the range counts as found and no
    // warning is given.
    const player = playerWith({ AA: 0 })
    expect(player.opponentStartingHands[0].handType).toBe('')
    expect(warn).not.toHaveBeenCalled()
    player.setHandsFromRangeCollection('OpenXY', 'yourStartingHands')
    expect(warn).toHaveBeenCalledWith('[PlayerService] Range not found or invalid:', 'OpenXY')
    expect(player.yourStartingHands[0].handType).toBe('')
  })

  test('the four lists, and the widest range in one of them', () => {
    const player = playerWith({ QQ: 1 })
    player.setHandsFromRangeCollection('WideRange', 'yourStartingHands')
    player.setHandsFromRangeCollection('Test', 'yourRaiseRange')
    player.setHandsFromRangeCollection('Test', 'yourCallRange')
    // 52 * 51 / 2 = 1326, so the widest range holds each possible pair of cards. It comes from
    // heightRange1, not from the table with Test.
    expect(player.yourStartingHands.flatMap(entry => entry.cards)).toHaveLength(1326)
    expect([player.yourRaisingHands, player.yourCallingHands].map(range => range[0].handType)).toEqual(['QQ', 'QQ'])
    expect(player.findCardInRange('s2', player.yourStartingHands)).toBe(true)
    // The ace h1 is turned into h14 before the search, and no combo of QQ holds it.
    expect([
      player.findCardInRange('s12', player.yourRaisingHands),
      player.findCardInRange('h1', player.yourRaisingHands),
    ]) //
      .toEqual([true, false])
    // The reset assigns new arrays, so the list has to be read from the player again. One held
    // from before would keep its combos.
    player.resetRanges()
    expect(player.findCardInRange('s2', player.yourStartingHands)).toBe(false)
  })

  test('hands chosen one by one', () => {
    const player = playerWith({})
    player.setHandsInRange({ AA: true, KK: false, QQ: true })
    expect(player.opponentStartingHands.slice(0, 3).map(entry => [entry.handType, entry.weight])) //
      .toEqual([
        ['AA', 1],
        ['QQ', 1],
        ['', 0],
      ])
    expect(player.emptyRange).toBe(false)
    // Number(false) is 0, so nothing is filled and the count of 0 sets the flag. The list itself
    // still has AA and QQ from the first call, because a fill of no entries replaces none.
    player.setHandsInRange({ AA: false })
    expect(player.emptyRange).toBe(true)
  })
})

test('known cards leave the villain fewer combos; an empty text ends the list', () => {
  const player = playerWith({ AA: 1, '55': 1 })
  // h1 takes three of the six combos of AA, which halves its share from 0.45 to 0.225. c5 stands
  // behind the empty text and is ignored, so 55 keeps all six.
  player.modifyRange(['h1', '', 'c5'])
  expect(combosIn(player)).toEqual(['c14d14', 'c14s14', 'd14s14', ...comboIds('55')])
  expect(player.opponentStartingHands[0]).toMatchObject({ handType: 'AA', percent: 0.225 })
})

describe("narrowing by the villain's last action", () => {
  /** What is left of some hands in position on K 7 2, and on turn and river if they were played. */
  function handsLeft(situation: GeneralScenario, sequence: ActionSequence): string {
    const player = playerWith({ AA: 1, KK: 1, A7o: 1, A2o: 1, A5o: 1, JTo: 1 })
    // The street is read from the board, so the number of cards decides whose last action counts:
    // the flop's with three, the river's with five.
    const board = cards('Kd 7c 2h 4s Jd').slice(0, sequence.river.length ? 5 : 3)
    player.modifyRange(board)
    const scenarioType = PostflopScenarioType.SRP_OOP_PFC
    player.modifyVillainRangeBasedOnAction({
      situation,
      scenarioType,
      opponentAggressedPreviousStreet: false,
      board,
      sequence,
    })
    // Hands that lost all their combos and the unused places of the list both have no cards, so
    // this filter drops them together.
    return player.opponentStartingHands
      .filter(entry => entry.cards.length > 0)
      .map(entry => entry.handType)
      .join(' ')
  }

  // The size of a bet makes no difference: Bet33, Bet100 and AllIn leave the same hands, and Check
  // leaves the rest. Raise, Call and Fold likewise split the six hands among them. The last row
  // has no action at all, so the method returns early and the range stays whole.
  test.each([
    ['IP facing check', 'h Check, v Bet33', 'AA KK JTo A7o'],
    ['IP facing check', 'h Check, v Bet100', 'AA KK JTo A7o'],
    ['IP facing check', 'h Check, v AllIn', 'AA KK JTo A7o'],
    ['IP facing check', 'h Check, v Check', 'A5o A2o'],
    ['IP facing bet/raise', 'h Bet33, v Raise3x', 'KK'],
    ['IP facing bet/raise', 'h Bet33, v AllIn', 'KK'],
    ['IP facing bet/raise', 'h Bet33, v Call', 'AA A7o A2o'],
    ['IP facing bet/raise', 'h Bet33, v Fold', 'JTo A5o'],
    ['IP facing check', '', 'AA KK JTo A7o A5o A2o'],
  ] as const)('%s, "%s" leaves %s', (situation, flop, left) => {
    expect(handsLeft(situation, hand(flop))).toBe(left)
  })

  test('a bet explains hands that the gameplan would have put all in', () => {
    // Only the last river action narrows the range. The earlier streets, with the raise on the
    // flop, are there for readSpot to judge the spot.
    const raisedBefore = hand('h Bet33, v Raise3x, h Call', 'h Check, v Bet25, h Call', 'h Check, v Bet100')
    expect(handsLeft('IP facing check', raisedBefore)).toBe('AA KK')
  })

  test("the hero's action says nothing about the villain", () => {
    // The shared spies cover log and warn only, so this one keeps the expected error out of the
    // output.
    const error = vi.spyOn(console, 'error').mockReturnValue()
    expect(handsLeft('IP facing check', hand('h Check'))).toBe('AA KK JTo A7o A5o A2o')
    expect(error).toHaveBeenCalledWith('[RangeFilter] ERROR: Actor is Hero, expected Villain')
  })

  test('the log tells what became of each class', () => {
    handsLeft('IP facing check', hand('h Check, v Check'))
    const lines = log.mock.calls.map(([line]) => line)
    expect(lines).toContain('📊 RANGE FILTER SUMMARY - FLOP')
    expect(lines).toContain('  ✅ KEEP Third Pair → Check (9 kept, 0 removed)')
    expect(lines).toContain('  ❌ REMOVE Overpair → Bet33 (0 kept, 6 removed)')
    // The board leaves 6 AA, 3 KK, 9 A7o, 9 A2o, 12 A5o and 12 JTo, which makes 51. A check keeps
    // A5o and A2o, 12 + 9 = 21.
    expect(lines).toContain('Combos: 51 → 21 (30 removed)')
  })
})

test.each(['Kd 7c 2h', 'Kd 7d 2h', 'Kd 7d 2d', 'Td 9c 8h 7s', 'Td 9d 8h 7h', 'Td 9d 8d 7d', 'Td 9d 5h 4d 2s'])(
  'on %s a combo is classed with its like as it is alone',
  text => {
    const board = cards(text)
    const classOf = classifyCombos(board)
    // Combos that share a card with the board can't be dealt. Cards are matched as text, where h1
    // would also be found in h10 to h14, but none of these boards has an ace.
    const possible = ALL_HANDS.flatMap(comboIds).filter(combo => !board.some(card => combo.includes(card)))
    const wrong = possible.filter(combo => classOf(combo) !== identifyHandType(reformatHand(combo)!, board))
    // Comparing the list instead of its length makes a failure name the combos that differ.
    expect(wrong).toEqual([])
  },
)
