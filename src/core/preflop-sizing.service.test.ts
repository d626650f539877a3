import { expect, test } from 'vitest'
import { createService } from '../../tools/test-service'
import { GameService } from './game.service'
import { PreflopSizingService } from './preflop-sizing.service'
import { TablePosition } from './seats'

const { CO, BTN, SB, BB } = TablePosition
const game = new GameService()
const sizes = createService(PreflopSizingService, { provide: GameService, useValue: game })

test.each([
  ['Cash - 100 bb KVX', [2.5, 3, 7.5, 12.5, 12.5, 9, 19, 23, 100, 0]],
  ['Cash - 100 bb GTO 2bb', [2, 2.5, 7, 10, 10, 7.5, 18, 19, 100, 0]],
  ['Cash - 100 bb GTO 3bb', [3, 3.5, 9, 15, 15, 10.5, 23, 26, 100, 0]],
  ['MTT - 100 bb GTO', [2.3, 4, 8.05, 10.35, 10.35, 12, 20, 30, 100, 1]],
  ['MTT - 40 bb KVX', [2.3, 3.5, 6.9, 9.2, 9.2, 9, 40, 40, 40, 1]],
  ['MTT - 20 bb KVX', [2, 3, 20, 20, 20, 20, 20, 20, 20, 1]],
  ['MTT - 10 bb GTO', [10, 10, 10, 10, 10, 10, 10, 10, 10, 1]],
  ['MTT - 5 bb KVX', [5, 5, 5, 5, 5, 5, 5, 5, 5, 1]],
  ['My own ranges', [2.5, 3, 7.5, 12.5, 12.5, 9, 19, 23, 100, 0]],
])('%s: opens, 3-bets, 4-bets, the 5-bet and the ante', (family, expected) => {
  const found = [
    sizes.getOpenRaise(CO, family),
    sizes.getOpenRaise(SB, family),
    sizes.getThreeBet(BTN, CO, family),
    sizes.getThreeBet(SB, CO, family),
    sizes.getThreeBet(BB, BTN, family),
    sizes.getThreeBet(BB, SB, family),
    sizes.getFourBet(CO, BTN, CO, family),
    sizes.getFourBet(SB, BB, SB, family),
    sizes.getFiveBet(family),
    sizes.getAnteSize(family),
  ]
  expect(found.map(size => Number(size.toFixed(6)))).toEqual(expected)
})

test('without a family the current one counts, an empty name is an own collection', () => {
  game.range = 'MTT - 20 bb GTO'
  expect([sizes.getFiveBet(), sizes.getFiveBet('')]).toEqual([20, 100])
})
