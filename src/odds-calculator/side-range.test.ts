import { describe, expect, test } from 'vitest'
import { rangeTable } from '../ranges/range-tables'
import { ALL_ACTIONS, previousNode, scenariosOf } from './actions'
import {
  actionsOf,
  awaited,
  chartOf,
  clearRange,
  firstRange,
  isEmpty,
  toggleHand,
  weightsOf,
  withAction,
  withCollection,
  withFamily,
  withScenario,
} from './side-range'

test('each action offers its ranges at a table of six', () => {
  expect(scenariosOf('Opens')).toEqual(['OpenLJ', 'OpenHJ', 'OpenCO', 'OpenBTN', 'OpenSB'])
  const table = rangeTable('cash_100')
  const ends = ALL_ACTIONS.slice(1).map(action => {
    const scenarios = scenariosOf(action)
    expect(scenarios).toHaveLength(15)
    expect(scenarios.filter(scenario => !table[scenario])).toEqual([])
    return [scenarios[0], scenarios[1], scenarios[14]]
  })
  expect(ends).toEqual([
    ['CallHJvsLJ', 'CallCOvsLJ', 'CallBBvsSB'],
    ['3BetHJvsLJ', '3BetCOvsLJ', '3BetBBvsSB'],
    ['Call 3BetLJvsHJ', 'Call 3BetLJvsCO', 'Call 3BetSBvsBB'],
    ['4BetLJvsHJ', '4BetLJvsCO', '4BetSBvsBB'],
    ['Call 4BetHJvsLJ', 'Call 4BetCOvsLJ', 'Call 4BetBBvsSB'],
    ['5BetHJvsLJ', '5BetCOvsLJ', '5BetBBvsSB'],
    ['Call 5BetLJvsHJ', 'Call 5BetLJvsCO', 'Call 5BetSBvsBB'],
  ])
})

test.each([
  ['Call 3BetLJvsHJ', 'OpenLJ'],
  ['4BetCOvsBTN', 'OpenCO'],
  ['Call 4BetBBvsSB', '3BetBBvsSB'],
  ['5BetBBvsSB', '3BetBBvsSB'],
  ['Call 5BetLJvsHJ', '4BetLJvsHJ'],
  ['3BetBBvsSB', undefined],
  ['CallBBvsSB', undefined],
  ['OpenLJ', undefined],
  ['Empty Range', undefined],
])('the hands of %s come from %s', (scenario, before) => {
  expect(previousNode(scenario)).toBe(before)
})

describe('a family', () => {
  test('keeps action and scenario, also under an older name', () => {
    const range = withScenario(withAction(firstRange(), '3bet'), '3BetBBvsCO')
    const other = withFamily(range, 'MTT - 40 bb Simple')
    expect([other.family, other.scenario]).toEqual(['MTT - 40 bb KVX', '3BetBBvsCO'])
    expect(weightsOf(other)).toBe(rangeTable('mtt_40')['3BetBBvsCO'])
    expect(withAction(range, 'Limps')).toBe(range)
  })

  test("a player's own collection takes its place when it is read, unless another family was chosen since", () => {
    const table = { OpenLJ: { AA: 1 } }
    const awaiting = withFamily(firstRange(), 'Home game')
    expect([awaited(awaiting), isEmpty(awaiting)]).toEqual(['Home game', true])
    const there = withCollection(awaiting, 'Home game', table)
    expect(there).toMatchObject({ family: 'Home game', table })
    expect(awaited(there)).toBeUndefined()
    const other = withFamily(awaiting, 'Cash - 100 bb Pro')
    expect(withCollection(other, 'Home game', table)).toBe(other)
    const later = withFamily(awaiting, 'Friday')
    expect(withCollection(later, 'Home game', table)).toBe(later)
    expect(withCollection(later, 'Friday', undefined)).toEqual(firstRange())
  })

  test.each([
    ['MTT - 20 bb KVX', 4],
    ['MTT - 10 bb KVX', 2],
    ['MTT - 10 bb GTO', 8],
    ['Cash - 100 bb Pro', 8],
  ])('%s offers %i actions', (family, count) => {
    expect(actionsOf(withFamily(firstRange(), family))).toEqual(ALL_ACTIONS.slice(0, count))
  })
})

test('hands are put in and taken out of a copy, until the family is chosen again', () => {
  const table = rangeTable('cash_100_pro')
  const hand = Object.keys(table['OpenLJ']).find(key => table['OpenLJ'][key as 'AA'] === 0.5) as 'AA'
  let range = withFamily(firstRange(), 'Cash - 100 bb Pro')
  const seen = [0, 1, 2].map(() => weightsOf((range = toggleHand(range, hand)))[hand])
  expect(seen).toEqual([0, 1, 0])
  expect(weightsOf(withAction(withAction(range, '5bet'), 'Opens'))[hand]).toBe(0)
  expect(isEmpty(clearRange(range))).toBe(true)
  expect(table['OpenLJ'][hand]).toBe(0.5)
  expect(weightsOf(withFamily(range, 'Cash - 100 bb Pro'))[hand]).toBe(0.5)
})

test('an empty range and an unknown one hold nothing, and the empty one takes no hand', () => {
  for (const scenario of ['Empty Range', 'OpenXX']) expect(isEmpty(withScenario(firstRange(), scenario))).toBe(true)
  expect(isEmpty(toggleHand(withScenario(firstRange(), 'Empty Range'), 'AA'))).toBe(true)
})

test('a chart shows what raises and what calls, a mixed one only as much of a hand as gets there', () => {
  const calls = withScenario(firstRange(), 'Call 3BetLJvsHJ')
  const opened = rangeTable('cash_100_gto')['OpenLJ']
  const cell = chartOf(calls).cells['AQs']!
  expect([cell['--raise-percentage'], cell['--action-height']]).toEqual([0, '100%'])
  expect(chartOf(firstRange()).cells['AA']!['--raise-percentage']).toBe(1)
  const mixed = chartOf(withFamily(calls, 'Cash - 100 bb GTO')).cells
  expect(mixed['A9o']!['--action-height']).toBe(`${100 * opened['A9o']!}%`)
  const copied = withCollection(withFamily(calls, 'My GTO'), 'My GTO', rangeTable('cash_100_gto'))
  expect(chartOf(copied).cells).toEqual(mixed)
})
