/*
 * Checks the rules by which a ViewedContext stays a view that exists: its range family, its two
 * seats, and the scenarios its stack allows. Many tests start from an address, which is a short
 * way to set up a context. The last group writes the context back as an address, and so shows
 * which parameters were taken, corrected or dropped.
 */
import { describe, expect, test } from 'vitest'
import { RANGE_FAMILIES } from '../core/range-families'
import { parseSpot, type PreflopSpot } from '../core/spots'
import { OPENING_SIZES } from '../ranges/range-choice'
import { addressOf, changesOf } from './address'
import { SCENARIOS } from './scenarios'
import { PLAYER_COUNTS, ViewedContext } from './viewed-context'

/**
 * The hero comes first, also while the villain is hidden.
 */
const pairOf = ({ yourPosition, opponentPosition }: ViewedContext) => `${yourPosition} vs ${opponentPosition}`

/** A view as its address opens it: "players=8&hero=CO". */
function open(address: string): ViewedContext {
  // A parameter that is absent reads as null. Each change is applied to the context that the one
  // before it gave, starting from the defaults.
  const query = new URLSearchParams(address)
  return changesOf(name => query.get(name)).reduce((context, change) => change(context), new ViewedContext())
}

describe('the family of a context', () => {
  // Walks through the types and stacks that each format offers. Comparing the whole set works both
  // ways: a name that no family has fails, and so does a family that no choice leads to.
  test('is always a built-in one, and every built-in one can be chosen', () => {
    const seen = new Set<string>()
    for (const format of ['Cash', 'MTT'] as const) {
      const ofFormat = new ViewedContext().changeFormat(format)
      for (const type of ofFormat.rangeTypes) {
        for (const stack of ofFormat.stacks) {
          const context = ofFormat.changeRangeType(type).changeStack(stack)
          // Sizes are varied just where the context has them; elsewhere the one context is enough.
          const sized = context.hasOpeningSizes ? OPENING_SIZES.map(size => context.changeOpeningSize(size)) : [context]
          for (const { selectedBuiltInRange } of sized) seen.add(selectedBuiltInRange)
        }
      }
    }
    expect([...seen].sort()).toEqual(RANGE_FAMILIES.map(family => family.name).sort())
  })

  test('changes of format and type keep what still fits', () => {
    // MTT has no pro ranges, so the type falls back to KVX.
    const tournament = open('rangeType=pro').changeFormat('MTT')
    expect(tournament.selectedBuiltInRange).toBe('MTT - 100 bb KVX')
    const short = tournament.changeStack(40).changeRangeType('GTO')
    expect(short.selectedBuiltInRange).toBe('MTT - 40 bb GTO')
    // Choosing a format sets the stack to 100 again, even if it is the format already shown.
    expect(short.changeFormat('MTT').selectedBuiltInRange).toBe('MTT - 100 bb GTO')
    // The size is kept while KVX is shown, whose name has none, and is back as soon as GTO is
    // chosen.
    const cash = short.changeFormat('Cash').changeOpeningSize('2bb').changeRangeType('KVX')
    expect(cash.selectedBuiltInRange).toBe('Cash - 100 bb KVX')
    expect(cash.changeRangeType('GTO').selectedBuiltInRange).toBe('Cash - 100 bb GTO 2bb')
  })
})

describe('seats', () => {
  test('the rows offer every pair that can meet, and no other', () => {
    for (const players of PLAYER_COUNTS) {
      // The first scenario is the unopened pot, which has no villain to pair with.
      for (const { name, bets } of SCENARIOS.slice(1)) {
        const context = new ViewedContext().changePlayers(players).scenarioChanged(name)
        const pairs = context.heroSeats.flatMap(hero => {
          const { villainSeats, opponentPosition } = context.changeYourPosition(hero)
          // Moving the hero must leave a villain that the row of villains offers.
          expect(villainSeats).toContain(opponentPosition)
          return villainSeats.map(opponent => ({ bets, hero, opponent }) satisfies PreflopSpot)
        })
        // Any two seats meet in one order per scenario, so n seats give n × (n - 1) / 2 pairs: 6 ×
        // 5 / 2 = 15.
        expect(pairs).toHaveLength({ 6: 15, 8: 28, 9: 36 }[players])
        // The key names the opponent before the hero, as in 2BetLJvsHJ.
        expect(pairs.filter(({ hero, opponent }) => !parseSpot(`${bets}Bet${opponent}vs${hero}`))).toEqual([])
      }
    }
  })

  // A pair that still fits stays. Otherwise the villain moves to the first seat if he acts before
  // the hero, or to BB if he acts after him. In the first row that puts him on LJ, where the hero
  // sits, so the hero moves on to HJ. A hero on BB who has to be the opener moves to SB. The
  // unopened pot leaves the villain where he was, hence SB vs CO.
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
    expect(pairOf(open(address).scenarioChanged(scenario))).toBe(pair)
  })

  // The scenario stays and the hero has the seat he asked for, so it is the villain who gives way.
  // SB still acts after BTN and is kept.
  test.each([
    ['players=9&scenario=vs-raise&hero=CO&villain=HJ', 'LJ', 'LJ vs EP1'],
    ['scenario=vs-3bet&hero=CO&villain=BTN', 'BTN', 'BTN vs BB'],
    ['scenario=vs-3bet&hero=CO&villain=SB', 'BTN', 'BTN vs SB'],
  ] as const)('%s, then hero %s: %s', (address, hero, pair) => {
    expect(pairOf(open(address).changeYourPosition(hero))).toBe(pair)
  })

  // Another table size seats the hero first and leaves CO as the hidden villain. With the hero on
  // BTN, CO no longer fits an opener and becomes BB. BB can't have raised before BTN, so facing a
  // raise puts the villain on LJ. Had he not followed, the pair would be BTN vs CO.
  test('a hidden villain follows the hero', () => {
    const context = open('players=9&scenario=vs-raise&hero=BTN&villain=CO').changePlayers(6)
    expect([context.scenario, pairOf(context)]).toEqual(['Unopened', 'LJ vs CO'])
    expect(pairOf(context.changeYourPosition('BTN').scenarioChanged('Facing_Raise'))).toBe('BTN vs LJ')
  })

  test('a stack too short for the scenario goes back to the unopened pot', () => {
    const context = open('format=mtt&scenario=vs-4bet&hero=BB&villain=CO')
    // 40 is the least stack for this scenario and is still enough.
    expect(context.changeStack(40).scenario).toBe('Facing_4bet')
    const short = context.changeStack(20)
    // The hero moves from BB to SB because nobody is left to act after an opener on BB.
    expect([short.scenario, short.yourPosition, short.showVillain]).toEqual(['Unopened', 'SB', false])
    expect(short.scenarios.map(({ name }) => name)).toEqual(['Unopened', 'Facing_Raise', 'Facing_3bet'])
    // Own ranges have every scenario, even though the stack is still 20.
    expect(short.segmentChanged('custom').scenarios).toEqual(SCENARIOS)
  })
})

describe('addresses', () => {
  // The defaults as an address. An unopened pot writes no villain.
  const FIRST = 'format=cash&rangeType=kvx&players=6&stack=100&scenario=open&hero=LJ'

  // Values that don't fit are dropped one by one, and the rest of the address still counts. A
  // scenario may be given by its name in any of these spellings, but a seat in small letters is
  // not taken. With 10 bb there is no 3-bet to face, so the pot is unopened and the hero stays on
  // CO.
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
      'format=mtt&stack=10&scenario=vs-3bet&hero=CO&villain=BTN',
      'format=mtt&rangeType=kvx&players=6&stack=10&scenario=open&hero=CO',
    ],
    [
      'players=8&scenario=vs-raise&hero=CO&villain=EP2',
      'format=cash&rangeType=kvx&players=8&stack=100&scenario=vs-raise&hero=CO&villain=EP2',
    ],
  ])('"%s" opens %s', (address, written) => {
    const context = open(address)
    // Compared as a string, so the order of the parameters is checked too.
    expect(new URLSearchParams(addressOf(context) as Record<string, string>).toString()).toBe(written)
  })
})
