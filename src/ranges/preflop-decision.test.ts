import { describe, expect, test } from 'vitest'
import {
  computePreflopDecision,
  computePreflopHandType,
  type PreflopAnswer,
  type PreflopSpotDecision,
} from './preflop-decision'
import { calculateRngCorrectActions, getMixingMistakeExplanation, isActionCorrectWithRng, type RngMode } from './roll'

const decide = (raise: number, call: number, height?: number): PreflopSpotDecision =>
  computePreflopDecision(
    {
      '4BetCOvsBTN': { AA: raise },
      'Call 3BetCOvsBTN': { AA: call },
      OpenCO: height === undefined ? {} : { AA: height },
    },
    '3BetBTNvsCO',
    'AA',
  )

test('the higher card names the hand, wherever it is dealt', () => {
  expect(
    [
      ['h1', 'h13'],
      ['c2', 'c1'],
      ['d10', 's10'],
      ['s9', 'h12'],
    ].map(computePreflopHandType),
  ).toEqual(['AKs', 'A2s', 'TT', 'Q9o'])
})

test.each([
  [0.4, 0.3, undefined, 'Raise, Call or Fold'],
  [0.5, 0.5, undefined, 'Raise or Call'],
  [0.01, 0.04, 0.05, 'Raise or Call'],
  [0.3, 0, undefined, 'Raise or Fold'],
  [0, 0.25, 0.5, 'Call or Fold'],
  [1, 0, 1, 'Raise'],
  [0, 0, 0.5, 'Fold'],
])('raised %d and called %d of a hand that gets there %d of the time: %s', (raise, call, height, answer) => {
  expect(decide(raise, call, height).correctAnswer).toBe(answer)
})

test('where more of a hand is played than gets there, each action has the share that the chart shows', () => {
  expect(decide(0.5, 0.5, 0.25)).toMatchObject({ raiseWeight: 0.5, callWeight: 0.5, correctAnswer: 'Raise or Call' })
})

describe('the roll of a mixed hand', () => {
  const answer = (mode: RngMode, raise: number, call: number, rolled: number, answer: PreflopAnswer): string => {
    const decision = decide(raise, call)
    const roll = calculateRngCorrectActions(raise, call, mode, rolled)
    if (isActionCorrectWithRng(decision, roll, answer)) return 'right'
    return getMixingMistakeExplanation(decision, roll, answer)
  }

  test.each<[RngMode, number, number, number, PreflopAnswer, string]>([
    ['Off', 0.5, 0, 70, 'Raise', 'right'],
    ['Low', 0.5, 0, 50, 'Raise', 'right'],
    ['Low', 0.5, 0, 51, 'Fold', 'right'],
    ['Low', 0.5, 0, 70, 'Raise', 'Mixing mistake, you rolled 70 but needed 50 or lower to raise.'],
    ['Low', 0.3, 0.5, 85, 'Call', 'Mixing mistake, you rolled 85 but needed between 80 and 30 to call.'],
    ['Low', 0.3333333, 0.6666666, 100, 'Call', 'right'],
    ['Low', 0.455, 0, 46, 'Raise', 'Mixing mistake, you rolled 46 but needed 45 or lower to raise.'],
    [
      'High',
      0.3,
      0.5,
      75,
      'Call',
      'Mixing mistake, you rolled 75 and should have raised (needed 70 or higher to raise).',
    ],
    [
      'High',
      0.3,
      0.5,
      40,
      'Fold',
      'Mixing mistake, you rolled 40 and should have called (needed between 20 and 70 to call).',
    ],
    // An answer that the hand never takes: which of the others was it?
    ['Low', 0.3, 0.7, 40, 'Fold', 'You rolled 40 and should have called (needed between 100 and 30 to call).'],
    ['Low', 0.3, 0, 40, 'Call', 'You rolled 40 and should have folded.'],
    ['High', 0.3, 0.7, 0, 'Call', 'right'],
    ['High', 1, 0, 0, 'Call', ''],
  ])('%s, raise %d, call %d, rolled %d: %s is %s', (mode, raise, call, rolled, given, expected) => {
    expect(answer(mode, raise, call, rolled, given)).toBe(expected)
  })
})
