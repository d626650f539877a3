import { expect, test } from 'vitest'
import { curveThrough, markedIndexes, scaleUpTo } from './line-chart'

test.each([
  [1, [0, 1]],
  [9, [0, 5, 10]],
  [100, [0, 25, 50, 75, 100]],
  [101, [0, 50, 100, 150]],
  [1630, [0, 500, 1000, 1500, 2000]],
])('a scale up to %d has whole, round steps', (highest, ticks) => expect(scaleUpTo(highest)).toEqual(ticks))

test('numbers under a chart stand at equal distances', () => {
  expect([0, 1, 5, 12, 500].map(markedIndexes)).toEqual([[], [0], [0, 1, 2, 3, 4], [0, 3, 6, 9], [0, 125, 250, 375]])
})

test('the line meets every point and stays in its square', () => {
  expect(curveThrough([[50, 20]])).toBe('M50,20')
  expect(
    curveThrough([
      [0, 100],
      [50, 0],
      [100, 0],
    ]),
  ).toBe('M0,100C12.5,75 25,25 50,0C75,0 87.5,0 100,0')
})
