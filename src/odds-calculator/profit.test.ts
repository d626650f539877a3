import { expect, test } from 'vitest'
import { calculateProfitability, NO_BETS } from './profit'

test.each([
  [100, 50, 33.3, true, 33, '-0.1'],
  [100, 50, 33, false, 33, '-0.5'],
  [130, 90, 46.2, true, 41, '11.6'],
])('a pot of %d and %d to call with %d %%', (pot, call, equity, isProfitable, breakEvenPercentage, EV) => {
  expect(calculateProfitability('calling', { ...NO_BETS, pot, call }, equity)).toEqual({
    mode: 'calling',
    isProfitable,
    breakEvenPercentage,
    EV,
  })
})

test.each([
  [{ pot: 2.5, foldPercentage: 47, heroStack: 9.5, villainStack: 9 }, 41.1, true, '0.7'],
  [{ pot: 10, foldPercentage: 50, heroStack: 30, villainStack: 10 }, 40, true, '0.0'],
  [{ pot: 10, foldPercentage: 50, heroStack: 30.05, villainStack: 10 }, 40, true, '0.0'],
  [{ pot: 10, foldPercentage: 50, heroStack: 40, villainStack: 10 }, 40, false, '-3.0'],
])('an all-in with %o and %d %%', (bets, equity, isProfitable, EV) => {
  expect(calculateProfitability('raising', { ...NO_BETS, ...bets }, equity)).toEqual({
    mode: 'raising',
    isProfitable,
    EV,
  })
})

test('an empty field and a 0 are asked for', () => {
  expect(calculateProfitability('calling', { ...NO_BETS, pot: 0, call: 5 }, 50)).toBeUndefined()
  expect(calculateProfitability('calling', { ...NO_BETS, pot: 5 }, 50)).toBeUndefined()
  const bets = { ...NO_BETS, pot: 5, foldPercentage: 0, heroStack: 5, villainStack: 5 }
  expect(calculateProfitability('raising', bets, 50)).toBeUndefined()
})
