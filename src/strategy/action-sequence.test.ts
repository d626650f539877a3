import { expect, test } from 'vitest'
import { actions, hand, scenarioType } from '../../tools/testing/hands'
import { PlayerAction } from '../core/actions'
import { convertActionToString, getBetSize } from './action-helpers'
import {
  determinePostflopScenarioHero,
  determinePostflopScenarioVillain,
  getLastBetAmountFromSequence,
  getPostflopBetCount,
  stringifyActionSequence,
  wasHeroAggressorOnStreet,
  wasVillainAggressorOnStreet,
} from './action-sequence'

test.each([
  [0, hand('', '', '', 'h Raise2_5bb, v Call')],
  [1, hand('v Check, h Bet33, v Call')],
  [3, hand('v Check, h Bet33, v Call', 'v Check, h Bet66, v Call')],
  [4, hand('v Check, h Bet33, v Call', 'v Check, h Bet66, v Call', 'v Bet100')],
  [3.5, hand('v Bet33, h Raise3x, v Call')],
  [3, hand('v Bet33, h Raise2_7x', 'v Bet130')],
  [2.5, hand('v Bet33, h Raise5x')],
  // An all-in adds nothing; its call weighs what the last bet did.
  [0.5, hand('v AllIn, h Call')],
  [2, hand('v Bet66', 'v AllIn, h Call')],
])('%d bets in the pot', (count, sequence) => {
  expect(getPostflopBetCount(sequence)).toBe(count)
})

test('the bet that stands', () => {
  expect(getLastBetAmountFromSequence(actions('v Check, h Bet33, v Raise3x'), 10)).toBeCloseTo(9.9)
  expect(getLastBetAmountFromSequence(actions('v Raise3x'), 10)).toBe(0)
  expect(getLastBetAmountFromSequence([], 10)).toBe(0)
})

test.each([
  ['flop', hand('v Bet33, h Raise3x, v Call'), true, false],
  ['flop', hand('v Bet33, h Call'), false, true],
  ['flop', hand('v Check, h Check'), false, false],
  ['turn', hand('v Bet33, h Call'), false, false],
  ['river', hand('', '', 'v Bet100'), false, false],
  ['preflop', hand('', '', '', 'v Fold, v Raise2_5bb, h Raise3x, v Fold, v Call'), true, false],
  ['preflop', hand('', '', '', 'v Fold, h Raise2_5bb, v Fold, v Raise5x, h Call'), false, true],
] as const)('who was aggressive last on the %s', (street, sequence, hero, villain) => {
  expect([wasHeroAggressorOnStreet(sequence, street), wasVillainAggressorOnStreet(sequence, street)]) //
    .toEqual([hero, villain])
})

test.each([
  ['SRP IP PFR', '', 'IP facing bet/raise', 'OOP first to act'],
  ['SRP IP PFR', 'v Check', 'IP facing check', 'OOP first to act'],
  ['SRP IP PFR', 'v Check, h Check', 'IP facing bet/raise', 'OOP facing check'],
  ['3BP IP PFC', 'v Check, h AllIn', 'IP facing bet/raise', 'OOP facing bet/raise'],
  ['4BP OOP PFR', '', 'OOP first to act', 'IP facing check'],
  ['SRP OOP PFC', 'h Check', 'OOP facing bet/raise', 'IP facing check'],
  ['SRP OOP PFC', 'h Bet33', 'OOP facing bet/raise', 'IP facing bet/raise'],
])('%s after "%s": where hero and villain stand', (text, flop, hero, villain) => {
  const type = scenarioType(text)
  expect(determinePostflopScenarioHero(type, 'flop', hand(flop))).toBe(hero)
  expect(determinePostflopScenarioVillain(type, 'flop', hand(flop))).toBe(villain)
})

test('actions by name and by number', () => {
  const { AllIn, Bet130, Raise2_1x, Raise2_5bb, Raise3x, Waiting } = PlayerAction
  expect([AllIn, Bet130, Raise2_1x, Raise2_5bb, Waiting].map(convertActionToString)) //
    .toEqual(['All In', 'Bet 130%', 'Raise 2.1x', 'Raise 2.5bb', ''])
  expect([AllIn, Bet130, Raise2_1x, Raise2_5bb, Raise3x].map(getBetSize)).toEqual([0, 130, 0, 0, 3])
})

test('a hand in the log', () => {
  expect(stringifyActionSequence(hand('v Check, h AllIn', 'v NotDefined', '', 'h Raise2_5bb')).split('\n')).toEqual([
    'Preflop: (Hero, BTN, Raise 2.5bb)',
    'Flop: (Villain, BB, Check), (Hero, BTN, All In)',
    'Turn: (Villain, BB, Not Defined)',
    'River: ',
  ])
})
