import { describe, expect, test } from 'vitest'
import { RANGE_FAMILIES } from '../core/range-families'
import { parseSpot, type PreflopSpot } from '../core/spots'
import { OPENING_SIZES } from '../ranges/range-choice'
import { addressOf, applyQueryParams } from './address'
import { SCENARIOS, scenarioRow } from './scenarios'
import { PLAYER_COUNTS, ViewedContext } from './viewed-context'

const pairOf = ({ yourPosition, opponentPosition }: ViewedContext) => `${yourPosition()} vs ${opponentPosition()}`

/** A view as its address opens it: "players=8&hero=CO". */
function open(address: string): ViewedContext {
  const context = new ViewedContext()
  const query = new URLSearchParams(address)
  applyQueryParams(name => query.get(name), context, context)
  return context
}

describe('the family of a context', () => {
  test('is always a built-in one, and every built-in one can be chosen', () => {
    const seen = new Set<string>()
    for (const format of ['Cash', 'MTT'] as const) {
      const context = new ViewedContext()
      context.changeFormat(format)
      for (const type of context.rangeTypes) {
        context.changeRangeType(type)
        for (const stack of context.stacks) {
          context.changeStack(stack)
          for (const size of context.hasOpeningSizes ? OPENING_SIZES : []) {
            context.changeOpeningSize(size)
            seen.add(context.selectedBuiltInRange)
          }
          seen.add(context.selectedBuiltInRange)
        }
      }
    }
    expect([...seen].sort()).toEqual(RANGE_FAMILIES.map(family => family.name).sort())
  })

  test('changes of format and type keep what still fits', () => {
    const context = open('rangeType=pro')
    context.changeFormat('MTT')
    expect(context.selectedBuiltInRange).toBe('MTT - 100 bb KVX')
    context.changeStack(40)
    context.changeRangeType('GTO')
    expect(context.selectedBuiltInRange).toBe('MTT - 40 bb GTO')
    context.changeFormat('MTT')
    expect(context.selectedBuiltInRange).toBe('MTT - 100 bb GTO')
    context.changeFormat('Cash')
    context.changeOpeningSize('2bb')
    context.changeRangeType('KVX')
    expect(context.selectedBuiltInRange).toBe('Cash - 100 bb KVX')
    context.changeRangeType('GTO')
    expect(context.selectedBuiltInRange).toBe('Cash - 100 bb GTO 2bb')
  })
})

describe('seats', () => {
  test('the rows offer every pair that can meet, and no other', () => {
    for (const players of PLAYER_COUNTS) {
      for (const { name, bets } of SCENARIOS.slice(1)) {
        const context = new ViewedContext()
        context.changePlayers(players)
        context.scenarioChanged(name)
        const pairs = context.heroSeats.flatMap(hero => {
          context.changeYourPosition(hero)
          expect(context.villainSeats).toContain(context.opponentPosition())
          return context.villainSeats.map(opponent => ({ bets, hero, opponent }) satisfies PreflopSpot)
        })
        expect(pairs).toHaveLength({ 6: 15, 8: 28, 9: 36 }[players])
        expect(pairs.filter(({ hero, opponent }) => !parseSpot(`${bets}Bet${opponent}vs${hero}`))).toEqual([])
      }
    }
  })

  test.each([
    ['', 'Facing_Raise', 'HJ vs LJ'],
    ['', 'Facing_3bet', 'LJ vs BB'],
    ['players=9', 'Facing_Raise', 'EP2 vs EP1'],
    ['players=8', 'Facing_Raise', 'EP3 vs EP2'],
    ['players=8&scenario=vs-raise', 'Facing_4bet', 'EP3 vs EP2'],
    ['scenario=vs-raise&hero=BTN&villain=CO', 'Facing_4bet', 'BTN vs CO'],
    ['scenario=vs-raise&hero=BTN&villain=CO', 'Facing_3bet', 'BTN vs BB'],
    ['scenario=vs-raise&hero=BB&villain=CO', 'Facing_5bet', 'SB vs BB'],
    ['scenario=vs-raise&hero=BB&villain=CO', 'Unopened', 'SB vs CO'],
  ] as const)('%s, then %s: %s', (address, scenario, pair) => {
    const context = open(address)
    context.scenarioChanged(scenario)
    expect(pairOf(context)).toBe(pair)
  })

  test.each([
    ['players=9&scenario=vs-raise&hero=CO&villain=HJ', 'LJ', 'LJ vs EP1'],
    ['scenario=vs-3bet&hero=CO&villain=BTN', 'BTN', 'BTN vs BB'],
    ['scenario=vs-3bet&hero=CO&villain=SB', 'BTN', 'BTN vs SB'],
  ] as const)('%s, then hero %s: %s', (address, hero, pair) => {
    const context = open(address)
    context.changeYourPosition(hero)
    expect(pairOf(context)).toBe(pair)
  })

  test('a hidden villain follows the hero', () => {
    const context = open('players=9&scenario=vs-raise&hero=BTN&villain=CO')
    context.changePlayers(6)
    expect([context.scenario(), pairOf(context)]).toEqual(['Unopened', 'LJ vs CO'])
    context.changeYourPosition('BTN')
    context.scenarioChanged('Facing_Raise')
    expect(pairOf(context)).toBe('BTN vs LJ')
  })

  test('a stack too short for the scenario goes back to the unopened pot', () => {
    const context = open('format=mtt&scenario=vs-4bet&hero=BB&villain=CO')
    context.changeStack(40)
    expect(context.scenario()).toBe('Facing_4bet')
    context.changeStack(20)
    expect([context.scenario(), context.yourPosition(), context.showVillain]).toEqual(['Unopened', 'SB', false])
    expect(scenarioRow('Facing_3bet').leastStack).toBe(20)
  })
})

describe('addresses', () => {
  const FIRST = 'format=cash&rangeType=kvx&players=6&stack=100&scenario=open&hero=LJ'

  test.each([
    ['', FIRST],
    ['complexity=beginner&format=cash', FIRST],
    ['rangeType=GTO&format=MTT&stack=40', 'format=mtt&rangeType=gto&players=6&stack=40&scenario=open&hero=LJ'],
    ['rangeType=&complexity=pro', FIRST.replace('kvx', 'pro')],
    ['scenario=Facing_3BET&hero=btn', FIRST.replace('open&hero=LJ', 'vs-3bet&hero=LJ&villain=BB')],
    ['scenario=raise&hero=CO', FIRST.replace('open&hero=LJ', 'vs-raise&hero=CO&villain=LJ')],
    ['stack=40', FIRST],
    ['format=mtt&stack=30&players=7', FIRST.replace('cash', 'mtt')],
    ['hero=EP1&villain=BB', FIRST],
    [
      'players=8&scenario=vs-raise&hero=CO&villain=EP2',
      'format=cash&rangeType=kvx&players=8&stack=100&scenario=vs-raise&hero=CO&villain=EP2',
    ],
  ])('"%s" opens %s', (address, written) => {
    const context = open(address)
    expect(new URLSearchParams(addressOf(context) as Record<string, string>).toString()).toBe(written)
  })
})
