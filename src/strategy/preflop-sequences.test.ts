/*
 * Follows a preflop line from its text to its type and to the actions of a full table, then checks
 * what the villain does when he is first to act after the flop. The local describe turns a
 * sequence into one line of text, so the tables can state whole hands. The last test fixes
 * Math.random, which turns the villain's choice into a known result.
 */
import { expect, test, vi } from 'vitest'
import { scenarioType } from '../../tools/testing/hands'
import { PlayerAction, PlayerRole } from '../core/actions'
import { PostflopScenario } from '../core/postflop-lines'
import type { ActionSequenceEntry } from './action-sequence'
import { getActionSequencePreflopAndFlop } from './preflop-sequences'
import { mapTextScenarioToType, mapToScenarioType, scenarioTypeToString } from './scenario-types'
import {
  getRandomVillainFlopAction,
  getRandomVillainRiverAction,
  getRandomVillainTurnAction,
} from './villain-first-action'

/** Folds are left out; the hero's actions carry a star. */
const describe = (entries: ActionSequenceEntry[]): string =>
  entries
    .filter(({ action }) => action !== PlayerAction.Fold)
    .map(({ actor, position, action }) => `${position}${actor === PlayerRole.Hero ? '*' : ''} ${PlayerAction[action]}`)
    .join(', ')

// The last column is the villain's seat where he acts first on the flop, or empty where the hero
// does. Sizes depend on the number of the raise and on position: in the 4BP line of BTN against
// BB, BTN opens with Raise2_5bb, BB raises out of position with Raise5x, and BTN raises in
// position with Raise2_1x. A first raise from SB is Raise3x instead.
test.each([
  ['uRaiseBTN_oCallBB', 'SRP IP PFR', 'BTN* Raise2_5bb, BB Call', 'BB'],
  ['uRaiseCO_oCallBTN', 'SRP OOP PFR', 'CO* Raise2_5bb, BTN Call', ''],
  ['uRaiseLJ_oCallBTN', 'SRP OOP PFR', 'LJ* Raise2_5bb, BTN Call', ''],
  ['uRaiseSB_oCallBB', 'SRP OOP PFR', 'SB* Raise3x, BB Call', ''],
  ['oRaiseLJ_uCallBTN', 'SRP IP PFC', 'LJ Raise2_5bb, BTN* Call', 'LJ'],
  ['oRaiseCO_uCallBTN', 'SRP IP PFC', 'CO Raise2_5bb, BTN* Call', 'CO'],
  ['oRaiseBTN_uCallBB', 'SRP OOP PFC', 'BTN Raise2_5bb, BB* Call', ''],
  ['oRaiseSB_uCallBB', 'SRP IP PFC', 'SB Raise3x, BB* Call', 'SB'],
  ['oRaiseLJ_uRaiseBTN_oCallLJ', '3BP IP PFR', 'LJ Raise2_5bb, BTN* Raise3x, LJ Call', 'LJ'],
  ['oRaiseBTN_uRaiseBB_oCallBTN', '3BP OOP PFR', 'BTN Raise2_5bb, BB* Raise5x, BTN Call', ''],
  ['oRaiseCO_uRaiseSB_oCallCO', '3BP OOP PFR', 'CO Raise2_5bb, SB* Raise5x, CO Call', ''],
  ['oRaiseLJ_uRaiseBB_oCallLJ', '3BP OOP PFR', 'LJ Raise2_5bb, BB* Raise5x, LJ Call', ''],
  ['oRaiseCO_uRaiseBTN_oCallCO', '3BP IP PFR', 'CO Raise2_5bb, BTN* Raise3x, CO Call', 'CO'],
  ['uRaiseBTN_oRaiseBB_uCallBTN', '3BP IP PFC', 'BTN* Raise2_5bb, BB Raise5x, BTN* Call', 'BB'],
  ['uRaiseCO_oRaiseBB_uCallCO', '3BP IP PFC', 'CO* Raise2_5bb, BB Raise5x, CO* Call', 'BB'],
  ['uRaiseHJ_oRaiseSB_uCallHJ', '3BP IP PFC', 'HJ* Raise2_5bb, SB Raise5x, HJ* Call', 'SB'],
  ['uRaiseCO_oRaiseBTN_uCallCO', '3BP OOP PFC', 'CO* Raise2_5bb, BTN Raise3x, CO* Call', ''],
  ['uRaiseBTN_oRaiseBB_uRaiseBTN_oCallBB', '4BP IP PFR', 'BTN* Raise2_5bb, BB Raise5x, BTN* Raise2_1x, BB Call', 'BB'],
  ['uRaiseSB_oRaiseBB_uRaiseSB_oCallBB', '4BP OOP PFR', 'SB* Raise3x, BB Raise3x, SB* Raise2_7x, BB Call', ''],
  ['oRaiseCO_uRaiseBTN_oRaiseCO_uCallBTN', '4BP IP PFC', 'CO Raise2_5bb, BTN* Raise3x, CO Raise2_7x, BTN* Call', 'CO'],
  ['oRaiseBTN_uRaiseBB_oRaiseBTN_uCallBB', '4BP OOP PFC', 'BTN Raise2_5bb, BB* Raise5x, BTN Raise2_1x, BB* Call', ''],
])('%s is "%s"', (text, type, preflop, first) => {
  const line = mapTextScenarioToType(text)
  expect(scenarioTypeToString(mapToScenarioType(line))).toBe(type)
  const sequence = getActionSequencePreflopAndFlop(line, PlayerAction.Bet33)
  expect(describe(sequence.preflop)).toBe(preflop)
  // An empty seat makes the expected text empty as well, which is what describe gives for a flop
  // without actions.
  expect(describe(sequence.flop)).toBe(first && `${first} Bet33`)
})

test('everybody at a table of six acts in turn, and every sequence is a new one', () => {
  const build = () => getActionSequencePreflopAndFlop(PostflopScenario.URaiseCO_ORaiseBB_UCallCO, PlayerAction.Check)
  const { preflop } = build()
  // Six entries are the first round, folds included. The seventh is the call with which CO answers
  // the raise from BB.
  expect(preflop.map(({ position }) => position)).toEqual(['LJ', 'HJ', 'CO', 'BTN', 'SB', 'BB', 'CO'])
  // Changes the first result on purpose: if the builder handed out a shared array, the next build
  // would have six entries.
  preflop.pop()
  expect(build().preflop).toHaveLength(7)
})

test('a line that is not played has no type', () => {
  // The call is wrapped in a function so that expect can catch what it throws.
  expect(() => mapTextScenarioToType('oRaiseHJ_uCallCO')).toThrow('Unknown scenario: oRaiseHJ_uCallCO')
})

// The columns give the action on flop, turn and river when the draw falls below one half. Waiting
// means that the hero acts first, so the villain has nothing to choose.
test.each([
  ['SRP IP PFR', 'Check', 'Bet66', 'Bet100'],
  ['3BP IP PFR', 'Check', 'Bet33', 'Bet100'],
  ['4BP IP PFR', 'Check', 'Bet25', 'Bet100'],
  ['SRP IP PFC', 'Bet33', 'Bet66', 'Bet100'],
  ['3BP IP PFC', 'Bet33', 'Bet66', 'Bet100'],
  ['4BP IP PFC', 'Bet25', 'Bet25', 'Bet100'],
  ['SRP OOP PFR', 'Waiting', 'Waiting', 'Waiting'],
  ['4BP OOP PFC', 'Waiting', 'Waiting', 'Waiting'],
])('%s: the villain first to act checks, or bets half of the time', (text, flop, turn, river) => {
  const type = scenarioType(text)
  const draw = vi.spyOn(Math, 'random')
  // The flop function takes no flag, because only turn and river have a street before them on
  // which the hero could have bet after the flop.
  const drawn = (afterHeroBet: boolean) =>
    [
      getRandomVillainFlopAction(type),
      getRandomVillainTurnAction(type, afterHeroBet),
      getRandomVillainRiverAction(type, afterHeroBet),
    ].map(action => PlayerAction[action])
  // A villain who doesn't bet checks, but Waiting stays Waiting whatever is drawn.
  const checks = [flop, turn, river].map(bet => (bet === 'Waiting' ? bet : 'Check'))
  draw.mockReturnValue(0.49)
  expect(drawn(false)).toEqual([flop, turn, river])
  // The draw is still 0.49, so it is the hero's earlier bet that turns the bets on turn and river
  // into checks.
  expect(drawn(true)).toEqual([flop, ...checks.slice(1)])
  // The limit itself belongs to the checks: 0.49 bets and 0.5 doesn't. For SRP IP PFC, Bet33,
  // Bet66 and Bet100 become three checks.
  draw.mockReturnValue(0.5)
  expect(drawn(false)).toEqual(checks)
})
