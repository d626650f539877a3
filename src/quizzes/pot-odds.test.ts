import { afterEach, expect, test, vi } from 'vitest'
import { drawPotOdds } from './pot-odds'

afterEach(() => vi.restoreAllMocks())

/** A whole number as the draw from `min` to `max` gives it. */
type Draw = [number: number, min: number, max: number]
const pot = (number: number): Draw => [number, 6, 100]
const bet = (number: number): Draw => [number, 1, 45]
const anySize = bet(39)
const tenths = (number: number): Draw => [number, 1, 25]
const deviation = (number: number): Draw => [number, -15, 0]

function draw(...draws: Draw[]) {
  const random = vi.spyOn(Math, 'random')
  for (const [number, min, max] of draws) random.mockReturnValueOnce((number - min + 0.5) / (max - min + 1))
  const { correct, wrong, bet } = drawPotOdds(true)
  return [bet, correct.percentage, correct.odds, ...wrong.map(answer => answer.percentage)]
}

test.each([
  ['a tenth of 6 rounds up', [pot(6), bet(1)], [1, 13, '7:1', 17, 5]],
  ['a quarter of 9 rounds down', [pot(9), bet(6)], [2, 15, '6:1', 25, 33]],
  ['three quarters, an exact tie', [pot(10), bet(21)], [8, 31, '2.3:1', 20, 34]],
  ['one and a half pots, just below a tie', [pot(13), bet(33)], [20, 38, '1.6:1', 33, 45]],
  ['a whole pot', [pot(77), bet(27)], [77, 33, '2:1', 29, 25]],
  ['five pots', [pot(20), bet(38)], [100, 45, '6:5', 49, 40]],
  ['two answers alike: drawn again', [pot(9), bet(7), pot(77), bet(26)], [77, 33, '2:1', 20, 25]],
  ['any size', [pot(100), anySize, tenths(11), tenths(25), deviation(0), deviation(-8)], [250, 42, '1:1', 54, 34]],
  ['equal deviations', [pot(100), anySize, tenths(2), deviation(-8), deviation(-8)], [20, 14, '6:1', 6, 22]],
  ['below nothing', [pot(50), anySize, tenths(1), deviation(-2), deviation(0)], [5, 8, '11:1', 15, 20]],
] as const)('%s', (_, draws, expected) => {
  expect(draw(...(draws as unknown as Draw[]))).toEqual(expected)
})

test('the three answers always differ, and only percentages are asked of bets of any size', () => {
  const oddsBets = new Set<string>()
  for (let i = 0; i < 5000; i++) {
    const question = drawPotOdds(i % 2 === 0)
    const answers = [question.correct, ...question.wrong]
    expect(new Set(answers.map(answer => answer.percentage)).size).toBe(3)
    expect(new Set(answers.map(answer => answer.odds)).size).toBe(3)
    if (i % 2 === 1) oddsBets.add((question.bet / question.pot).toFixed(1))
  }
  expect(oddsBets).not.toContain('2.0')
})
