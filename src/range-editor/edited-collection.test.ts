import { expect, test, vi } from 'vitest'
import type { RangeTable } from '../core/starting-hands'
import { DecisionChart } from '../ranges/decision-chart'
import { OwnCollection } from '../services/own-collection'
import { EditedCollection } from './edited-collection'
import { paint, type EditAction } from './paint'

const FACING_3BET = '3BetBTNvsCO'

test.each<[string, EditAction, number, number[], number[]]>([
  ['in its share of a hand that gets here now and then', 'raise', 70, [0.45, 0, 0], [0.315, 0]],
  ['in place of the other action', 'raise', 100, [1, 0, 0.4], [1, 0]],
  ['beside the other action, as far as all combos go', 'call', 50, [0.6, 0.6, 0], [0.6, 0.3]],
  ['never, and the other action stays', 'raise', 0, [1, 0.5, 0.4], [0, 0.4]],
  ['by folding, whatever the frequency', 'fold', 100, [1, 0.5, 0.4], [0, 0]],
])('a hand is played %s', (_, action, frequency, [height, raise, call], painted) => {
  const chart = new DecisionChart({ AA: raise, KK: 1 }, { AA: call }, { AA: height, KK: 1 })
  const after = paint(chart, 'AA', action, frequency)
  expect([after.raise.AA, after.call.AA, after.raise.KK]).toEqual([...painted, 1])
})

/** A collection whose saves wait for the test. */
function edit() {
  const saves: [RangeTable, (isStored: boolean) => void][] = []
  const edited = new EditedCollection(
    new OwnCollection('Mine', { OpenCO: { AA: 1 }, '4BetCOvsBTN': { AA: 1 }, 'Call 3BetCOvsBTN': {} }),
    ({ ranges }, keys) =>
      new Promise(resolve => saves.push([Object.fromEntries(keys.map(key => [key, ranges[key]])), resolve])),
  )
  const answer = async (isStored = true) => {
    saves.at(-1)![1](isStored)
    await vi.waitFor(() => undefined)
  }
  return { edited, saves, answer }
}

test('changes show at once, are saved one after the other, and none is lost', async () => {
  const { edited, saves, answer } = edit()
  edited.change('OpenCO', { raise: { KK: 1 }, call: {} })
  edited.change('OpenCO', { raise: { QQ: 1 }, call: {} })
  edited.change(FACING_3BET, { raise: {}, call: { QQ: 1 } })
  expect(edited.chartOf('OpenCO').raise).toEqual({ QQ: 1 })
  expect(saves.map(([ranges]) => ranges)).toEqual([{ OpenCO: { KK: 1 }, LimpCO: {} }])
  await answer()
  const rest = { OpenCO: { QQ: 1 }, LimpCO: {}, '4BetCOvsBTN': {}, 'Call 3BetCOvsBTN': { QQ: 1 } }
  expect(saves.slice(1).map(([ranges]) => ranges)).toEqual([rest])

  await answer(false)
  expect(saves).toHaveLength(2)
  edited.change('OpenBTN', { raise: {}, call: {} })
  expect(saves[2][0]).toEqual({ ...rest, OpenBTN: {}, LimpBTN: {} })
})

test('a proposal shows, and is kept only when it is accepted or painted on', async () => {
  const { edited, saves, answer } = edit()
  edited.propose(FACING_3BET, { raise: { KK: 1 }, call: {} })
  expect(edited.chartOf(FACING_3BET).raise).toEqual({ KK: 1 })
  edited.reject()
  expect(edited.chartOf(FACING_3BET).raise).toEqual({ AA: 1 })
  expect(saves).toEqual([])

  edited.propose(FACING_3BET, { raise: { KK: 1 }, call: { QQ: 1 } })
  const { raise, call } = edited.chartOf(FACING_3BET)
  edited.change(FACING_3BET, { raise: { ...raise, AA: 1 }, call })
  edited.reject()
  await answer()
  expect(saves.map(([ranges]) => ranges)).toEqual([{ '4BetCOvsBTN': { KK: 1, AA: 1 }, 'Call 3BetCOvsBTN': { QQ: 1 } }])
})

test('against an all-in there is nothing to raise with', () => {
  const { edited, saves } = edit()
  edited.change('5BetBTNvsCO', { raise: { AA: 1 }, call: { AA: 0 } })
  expect(saves[0][0]).toEqual({ 'Call 5BetCOvsBTN': { AA: 0 } })
})
