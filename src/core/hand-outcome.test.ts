import { expect, test } from 'vitest'
import { parseCard } from './cards'
import { getOutcome, getScore } from './hand-outcome'

const outcomeOf = (cards: string) => getOutcome(cards.split(' ').map(parseCard) as Parameters<typeof getOutcome>[0])

/** From the weakest up. */
const HANDS: [string, number[]][] = [
  ['As Jd 9c 7h 5s 3d 2c', [1, 13, 10, 8, 6, 4]],
  ['As Ad Kc Qh Js 3d 2c', [2, 13, 13, 12, 11, 10]],
  ['Ks Kd 9c 9h 5s 5d 2c', [3, 12, 12, 8, 8, 4]],
  ['7s 7d 7c Kh Js 3d 2c', [4, 6, 6, 6, 12, 10]],
  ['As 2d 3c 4h 5s Kd 9c', [5, 4, 3, 2, 1, 0]],
  ['2s 3d 4c 5h 6s Kd 9c', [5, 5, 4, 3, 2, 1]],
  ['As Js 9s 7s 5s 3s 2s', [6, 13, 10, 8, 6, 4]],
  ['Qs Qd Qc 7h 7s 7d Ac', [7, 11, 11, 11, 6, 6]],
  ['As Ad Ac Ah Ks Kd Kc', [8, 13, 13, 13, 13, 12]],
  ['As 2s 3s 4s 5s Kd 9c', [9, 4, 3, 2, 1, 0]],
  ['Ks Qs Js Ts 9s Ad Ac', [9, 12, 11, 10, 9, 8]],
  ['As Ks Qs Js Ts 9s Ac', [10, 13, 12, 11, 10, 9]],
]

test.each(HANDS)('%s is the outcome %j', (cards, outcome) => {
  expect(outcomeOf(cards)).toEqual(outcome)
})

test('the better hand has the higher score', () => {
  const scores = HANDS.map(([cards]) => getScore(outcomeOf(cards)))
  expect(scores).toEqual([...scores].sort((a, b) => a - b))
  expect(scores[0]).toBe(11_310_080_604)
})
