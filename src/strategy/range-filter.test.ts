/*
 * Tests filterRange without the service around it, then compares combos classed in groups with
 * hands classed one by one. handsLeft does the preparation itself: it cuts the villain's last
 * action off the sequence, takes the board's cards out of the range, and filters by that action in
 * the spot before it.
 */
import { describe, expect, test } from 'vitest'
import { cards, hand, scenarioType } from '../../tools/testing/hands'
import { reformatHand } from '../core/cards'
import { identifyHandType } from '../core/classify-hand'
import { ALL_HANDS, comboIds, keepCombos, rangeEntries } from '../core/starting-hands'
import { identifyStreet, type ActionSequence, type GeneralScenario } from './action-sequence'
import { classifyCombos } from './combo-classes'
import { readSpot } from './gameplan'
import { filterRange } from './range-filter'

describe("narrowing a range by the villain's action", () => {
  /** What is left of some hands in position on K 7 2, and on turn and river if they were played. */
  function handsLeft(situation: GeneralScenario, sequence: ActionSequence): string {
    const board = cards('Kd 7c 2h 4s Jd').slice(0, sequence.river.length ? 5 : 3)
    const street = identifyStreet(board)
    // The street of the board must have at least one action, and the last one has to be the
    // villain's, as nothing here checks the actor.
    const taken = sequence[street].at(-1)!.action
    // The sequence stops short of the action under test, because the gameplan has to be asked what
    // it would do before he acts.
    const spot = {
      situation,
      scenarioType: scenarioType('SRP OOP PFC'),
      opponentAggressedPreviousStreet: false,
      board,
      sequence: { ...sequence, [street]: sequence[street].slice(0, -1) },
    }
    // With Kd, 7c and 2h gone, KK drops from 6 combos to 3, and A7o and A2o from 12 to 9 each.
    const range = rangeEntries({ AA: 1, KK: 1, A7o: 1, A2o: 1, A5o: 1, JTo: 1 }).map(entry =>
      keepCombos(entry, combo => !board.some(card => combo.includes(card))),
    )
    return filterRange(range, readSpot(spot), taken)
      .filter(entry => entry.cards.length > 0)
      .map(entry => entry.handType)
      .join(' ')
  }

  // Bets of each size share one result, and a check leaves the other two hands. Facing a bet, the
  // hands for raise, call and fold don't overlap.
  test.each([
    ['IP facing check', 'h Check, v Bet33', 'AA KK JTo A7o'],
    ['IP facing check', 'h Check, v Bet100', 'AA KK JTo A7o'],
    ['IP facing check', 'h Check, v AllIn', 'AA KK JTo A7o'],
    ['IP facing check', 'h Check, v Check', 'A5o A2o'],
    ['IP facing bet/raise', 'h Bet33, v Raise3x', 'KK'],
    ['IP facing bet/raise', 'h Bet33, v AllIn', 'KK'],
    ['IP facing bet/raise', 'h Bet33, v Call', 'AA A7o A2o'],
    ['IP facing bet/raise', 'h Bet33, v Fold', 'JTo A5o'],
  ] as const)('%s, "%s" leaves %s', (situation, flop, left) => {
    expect(handsLeft(situation, hand(flop))).toBe(left)
  })

  test('a bet explains hands that the gameplan would have put all in', () => {
    // Three streets make handsLeft use all five cards, so the river bet is the action that
    // filters.
    const raisedBefore = hand('h Bet33, v Raise3x, h Call', 'h Check, v Bet25, h Call', 'h Check, v Bet100')
    expect(handsLeft('IP facing check', raisedBefore)).toBe('AA KK')
  })
})

test.each(['Kd 7c 2h', 'Kd 7d 2h', 'Kd 7d 2d', 'Td 9c 8h 7s', 'Td 9d 8h 7h', 'Td 9d 8d 7d', 'Td 9d 5h 4d 2s'])(
  'on %s a combo is classed with its like as it is alone',
  text => {
    const board = cards(text)
    // The classifier is built once for a board and then asked about each combo.
    const classOf = classifyCombos(board)
    const possible = ALL_HANDS.flatMap(comboIds).filter(combo => !board.some(card => combo.includes(card)))
    // identifyHandType judges each combo alone and so serves as the measure for the grouped
    // result.
    const wrong = possible.filter(combo => classOf(combo) !== identifyHandType(reformatHand(combo)!, board))
    expect(wrong).toEqual([])
  },
)
