/*
 * Checks how a spot is picked for practice and how its chart, corner marks and sentences are made.
 * The functions are pure, so each test passes small tables and compares the result, with no set-up
 * between tests.
 */
import { expect, test } from 'vitest'
import type { PreflopScenarioCategory } from '../core/spots'
import type { HandDeviation } from '../services/hand-deviations'
import { mistakeCorners, recommendSpot, scenarioToImprove, spotChart, topMistakes } from './recommended-spot'

const row = (scenario: PreflopScenarioCategory, totalHands: number, correctHands: number) => ({
  scenario,
  totalHands,
  correctHands,
})

// The 5-bet row has the lowest accuracy, 0 of 30, yet loses to 12 mistakes in 40 hands against a
// raise, so the kind of spot must weigh in. Four hands are too few to count, and 50 of 50 leaves
// nothing to win.
test.each([
  [
    'the most to win, not the lowest accuracy',
    [
      row('Opponent 5-bet', 30, 0),
      row('Opponent 3-bet', 10, 5),
      row('Opponent raised', 40, 28),
      row('Unopened pot', 20, 15),
    ],
    'Opponent raised',
  ],
  ['too few hands, or no mistake', [row('Unopened pot', 4, 0), row('Opponent raised', 50, 50)], undefined],
  ['nothing', [], undefined],
])('the kind of spot to improve: %s', (_, rows, scenario) => {
  expect(scenarioToImprove(rows)).toBe(scenario)
})

// The first pair with enough hands is taken, so the seats have to come weakest first. BTN vs CO is
// passed over with 3 hands, and 6 of 10 makes 60.
test('the weakest seats with five hands are recommended', () => {
  const seats = [
    { positionPair: 'BTN vs CO', totalHands: 3, correctHands: 0 },
    { positionPair: 'BB vs BTN', totalHands: 10, correctHands: 6 },
    { positionPair: 'SB vs BTN', totalHands: 10, correctHands: 7 },
  ]
  expect(recommendSpot('Opponent raised', seats)).toMatchObject({ positionPair: 'BB vs BTN', accuracy: 60 })
  expect(recommendSpot('Opponent raised', seats.slice(0, 1))).toBeUndefined()
})

test('the chart has a hand’s raises and calls side by side, as high as it is played', () => {
  const table = { OpenCO: { AA: 1, KQo: 0.5 }, LimpCO: { AA: 1, KQo: 0.25 } }
  const spot = { scenario: 'Unopened pot', positionPair: 'CO', accuracy: 60 } as const
  const { cells } = spotChart(spot, table)!
  // Raise 0.5 and call 0.25 add up to 0.75, the height; the raise share is 0.5 / 0.75.
  expect(cells.KQo).toEqual({ '--raise-percentage': 2 / 3, '--call-percentage': 1 / 3, '--action-height': '75%' })
  expect(cells.AA).toEqual({ '--raise-percentage': 0.5, '--call-percentage': 0.5, '--action-height': '100%' })
  // A hand that is never played gets full height, not zero.
  expect(cells['72o']).toEqual({ '--raise-percentage': 0, '--call-percentage': 0, '--action-height': '100%' })
  expect(spotChart({ ...spot, scenario: 'Opponent 5-bet', positionPair: 'CO vs BTN' }, table)).toBeUndefined()
})

test('a hand misplayed in two ways is marked by the more frequent one', () => {
  const mistake = (heroAction: string, count: number) => ({ hand: 'AKo', heroAction, count }) as HandDeviation
  // Four folds outweigh one call in either order; counts from three up share the largest size, 18.
  const corner = { AKo: { action: 'fold', size: 18 } }
  expect(mistakeCorners([mistake('Fold', 4), mistake('Call', 1)])).toEqual(corner)
  expect(mistakeCorners([mistake('Call', 1), mistake('Fold', 4)])).toEqual(corner)
})

test('the most frequent mistakes in words', () => {
  const mistake = (hand: string, count: number, correctAction = 'Raise') =>
    ({ hand, count, heroAction: 'Call', correctAction }) as HandDeviation
  // "Often" starts at three. AA, with one mistake, is fourth and falls out.
  expect(
    topMistakes([mistake('AA', 1), mistake('AKo', 5), mistake('KQs', 3, 'Raise or Fold'), mistake('22', 2)]),
  ).toEqual([
    'AKo: you often call, should raise',
    'KQs: you often call, should raise or fold',
    '22: you call, should raise',
  ])
})
