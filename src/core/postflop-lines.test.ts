/*
 * Checks which ranges two players hold on the flop, each named after that player's last action in
 * the line.
 */
import { expect, test } from 'vitest'
import { getMyRangeHandreadingNew, getOpponentRangeHandreadingNew, PostflopScenario } from './postflop-lines'

// The opponent's range comes before the hero's. The last line isn't a known one, so neither side
// gets a range.
test.each([
  ['oRaiseHJ_uCallCO', 'OpenHJ', 'CallCOvsHJ'],
  [PostflopScenario.ORaiseBTN_URaiseBB_OCallBTN, 'Call 3BetBTNvsBB', '3BetBBvsBTN'],
  [PostflopScenario.URaiseHJ_ORaiseSB_UCallHJ, '3BetSBvsHJ', 'Call 3BetHJvsSB'],
  [PostflopScenario.URaiseBTN_ORaiseBB_URaiseBTN_OCallBB, 'Call 4BetBBvsBTN', '4BetBTNvsBB'],
  [PostflopScenario.ORaiseCO_URaiseBTN_ORaiseCO_UCallBTN, '4BetCOvsBTN', 'Call 4BetBTNvsCO'],
  ['uRaiseEP1_oCallBB', undefined, undefined],
])('the ranges that meet on the flop after %s', (line, opponent, hero) => {
  expect([getOpponentRangeHandreadingNew(line), getMyRangeHandreadingNew(line)]).toEqual([opponent, hero])
})
