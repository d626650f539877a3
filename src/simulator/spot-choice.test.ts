import { expect, test } from 'vitest'
import { rulesOf } from '../../tools/test-simulator'
import { parseSpot } from '../core/spots'
import { simulatorSettings } from '../training/simulator-options'
import { applyPreflopFilters, drawSpot, readSpotOverride } from './spot-choice'

type Address = Partial<Record<'spotAction' | 'spotHeroPos' | 'spotVillainPos', string>>

const overrideOf = (address: Address, { gameService } = rulesOf()) =>
  readSpotOverride(name => address[name] ?? null, gameService)

test('an address names one spot, for every hand', () => {
  const { gameService } = rulesOf()
  const override = overrideOf({ spotAction: 'Opponent raised', spotHeroPos: 'BB' })
  applyPreflopFilters(gameService, override)
  expect([gameService.fixedPosition, gameService.fixedAction, gameService.fixedSpot]).toEqual([true, true, false])
  for (let hand = 0; hand < 50; hand++) {
    applyPreflopFilters(gameService, override)
    expect(parseSpot(drawSpot(gameService))).toMatchObject({ bets: 2, hero: 'BB' })
  }
  applyPreflopFilters(
    gameService,
    overrideOf({ spotAction: 'Opponent raised', spotHeroPos: 'BB', spotVillainPos: 'CO' }),
  )
  expect([gameService.fixedSpot, drawSpot(gameService)]).toEqual([true, '2BetCOvsBB'])
})

test.each<[string, Address]>([
  ['no action', { spotHeroPos: 'BB' }],
  ['an action that there is not', { spotAction: 'Opponent slept' }],
  ['a seat that there is not', { spotAction: 'Opponent raised', spotHeroPos: 'XX' }],
  ['a seat that the table has not', { spotAction: 'Unopened pot', spotHeroPos: 'EP1' }],
  ['nobody who could have raised', { spotAction: 'Opponent raised', spotHeroPos: 'LJ' }],
])('an address with %s names no spot', (_, address) => {
  expect(overrideOf(address)).toBeUndefined()
})

test('of the chosen seats, only those meet that can', () => {
  const { gameService } = rulesOf()
  simulatorSettings.action.write('Opponent raised')
  simulatorSettings.yourPositions.write(['LJ', 'BTN'])
  simulatorSettings.opponentPositions.write(['CO', 'BB'])
  for (let hand = 0; hand < 50; hand++) {
    applyPreflopFilters(gameService)
    expect(drawSpot(gameService)).toBe('2BetCOvsBTN')
  }
})

test('an action that a short stack has no chips for is not asked for', () => {
  const { gameService } = rulesOf('MTT - 5 bb KVX')
  simulatorSettings.action.write('Opponent 4-bet')
  applyPreflopFilters(gameService)
  expect(gameService.action).toBe('Any')
})
