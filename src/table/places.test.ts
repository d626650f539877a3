import { expect, test } from 'vitest'
import type { PlayerCount, SeatName } from '../core/seats'
import { seatsAround } from './places'

test.each<[PlayerCount, SeatName, string]>([
  [6, 'BTN', 'bottomPlayer BTN, leftPlayer2 SB, leftPlayer1 BB, topPlayer LJ, rightPlayer1 HJ, rightPlayer2 CO'],
  [
    8,
    'BTN',
    'bottomPlayer BTN, leftPlayer3_9max SB, leftPlayer2_9max BB, leftPlayer1_9max EP2, topPlayer2_9max EP3, ' +
      'rightPlayer1_9max LJ, rightPlayer2_9max HJ, rightPlayer3_9max CO',
  ],
  [
    9,
    'EP1',
    'bottomPlayer EP1, leftPlayer3_9max EP2, leftPlayer2_9max EP3, leftPlayer1_9max LJ, topPlayer1_9max HJ, ' +
      'topPlayer2_9max CO, rightPlayer1_9max BTN, rightPlayer2_9max SB, rightPlayer3_9max BB',
  ],
])('%i players with %s at the bottom', (players, bottom, order) => {
  expect(
    seatsAround(players, bottom)
      .map(({ slot, seat }) => `${slot} ${seat}`)
      .join(', '),
  ).toBe(order)
})
