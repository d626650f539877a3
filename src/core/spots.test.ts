import { expect, test } from 'vitest'
import {
  ALL_SPOTS,
  describeSpot,
  getCallScenarioPreflop,
  getRaiseScenarioPreflop,
  getstartingHandsPreflop,
  parseSpot,
} from './spots'

test('there are 152 spots, the opener always in the earlier seat', () => {
  expect(new Set(ALL_SPOTS).size).toBe(152)
  expect(ALL_SPOTS.slice(0, 9)).toContain('2BetEP1vsEP2')
  expect(parseSpot('2BetLJvsLJ')).toBeUndefined()
  expect(parseSpot('3BetCOvsBTN')).toBeUndefined()
  expect(describeSpot('2BetBBvsSB')).toBeUndefined()
})

test.each([
  ['OpenSB', 'You were first to act in SB', 'WideRange', 'OpenSB', 'LimpSB'],
  ['OpenCO', 'You were first to act in CO', 'OpenBTN', 'OpenCO', 'LimpCO'],
  ['OpenEP2', 'You were first to act in EP2', 'OpenCO', 'OpenEP2', 'LimpEP2'],
  ['2BetCOvsBTN', 'Opponent raised in CO, you were in BTN', 'OpenBTN', '3BetBTNvsCO', 'CallBTNvsCO'],
  ['2BetEP2vsSB', 'Opponent raised in EP2, you were in SB', 'OpenCO', '3BetSBvsEP2', 'CallSBvsEP2'],
  ['2BetSBvsBB', 'Opponent raised in SB, you were in BB', 'WideRange', '3BetBBvsSB', 'CallBBvsSB'],
  ['3BetBBvsSB', 'You raised in SB, opponent reraised in BB', 'OpenSB', '4BetSBvsBB', 'Call 3BetSBvsBB'],
  [
    '4BetEP1vsEP2',
    'Opponent raised in EP1, you reraised in EP2, opponent 4-bet',
    '3BetEP2vsEP1',
    '5BetEP2vsEP1',
    'Call 4BetEP2vsEP1',
  ],
  [
    '5BetBBvsSB',
    'You raised in SB, opponent 3-bet in BB, you 4-bet, opponent 5-bet',
    '4BetSBvsBB',
    'EmptyRange',
    'Call 5BetSBvsBB',
  ],
])('%s: its text and its ranges', (key, text, dealt, raise, call) => {
  expect([describeSpot(key), getstartingHandsPreflop(key), getRaiseScenarioPreflop(key), getCallScenarioPreflop(key)]) //
    .toEqual([text, dealt, raise, call])
})
