/*
 * Checks the grids, the explanations and the hand lists against each other and against expected
 * text. The explanations and the tiers are written down separately, so these tests are what
 * notices when a change to one leaves the other behind. The list tests compare whole sentences,
 * which makes the order and the display names part of what is checked.
 */
import { describe, expect, test } from 'vitest'
import { BoardTexture } from '../../core/board-texture'
import { RangeRequirement } from '../hand-class-ranges'
import type { GameplanChart } from '../required-range'
import { GAMEPLAN_GRIDS, mapBetsToColumnKey, tierOfCell } from './gameplan-grid'
import { explainRange } from './range-explanations'
import { listsOfCell, membership, rangeNames, tierGroups, type RangeList } from './range-lists'
import { TEXTURES } from './texture-explanations'

const { LoosePlus, TightPlus } = RangeRequirement
const { HighCard, ThreePairedCards } = BoardTexture

/**
 * Flattens a list into one line, so that an expectation reads like the panel. The lead, such as
 * the plus sign of the overview, is put in only if there is one, and an empty list gives its own
 * text for none.
 */
const read = ({ title, lead, names, none }: RangeList) =>
  `${title}: ${names.length ? `${lead ? `${lead} ` : ''}${names.join(', ')}.` : none}`

// NaN fits no column, as its comparisons are all false. The chart noBet then falls back to its
// first column, while bet takes the last, because NaN < 1 is false too. A count of 0 in bet is
// below 1 and lands in the first column, 0.5.
test.each<[GameplanChart, number, string]>([
  ['noBet', 0, '0'],
  ['noBet', 1.5, '0.5-1.5'],
  ['noBet', 2, '2+'],
  ['noBet', NaN, '0'],
  ['bet', 0, '0.5'],
  ['bet', 1, '1-2'],
  ['bet', 2, '1-2'],
  ['bet', 2.5, '2.5+'],
  ['bet', NaN, '2.5+'],
])('%s: a count of %s stands in column %s', (chart, bets, column) => {
  expect(mapBetsToColumnKey(chart, bets)).toBe(column)
})

describe('the 36 explanations', () => {
  // Two charts with six textures and three columns each make the 36 cells.
  const cells = (['noBet', 'bet'] as const).flatMap(chart =>
    TEXTURES.flatMap(texture =>
      GAMEPLAN_GRIDS[chart].columns.map(({ key }) => ({ chart, cell: { texture, columnKey: key } })),
    ),
  )
  const WORDS = {
    'Loose+': 'a very wide range',
    Loose: 'a wide range',
    Tight: 'a tight range',
    'Tight+': 'a very tight range',
  }

  test.each(cells)('$chart, $cell.texture, $cell.columnKey names its own tier and no other', ({ chart, cell }) => {
    const tier = tierOfCell(chart, cell)!
    const text = explainRange(chart, cell)
    expect(text).toContain(`${WORDS[tier]} (${tier})`)
    // "A tight range (Tight)" holds the word twice, "a wide range (Loose)" only once, as "wide"
    // isn't matched. A higher count means that the text mentions another tier.
    expect(text.match(/loose|tight/gi)).toHaveLength(tier.startsWith('Tight') ? 2 : 1)
  })

  test('no two are alike', () => {
    // A Set keeps equal strings once, so a copied text, or two cells that fall back to the general
    // one, would bring the size below 36.
    expect(new Set(cells.map(({ chart, cell }) => explainRange(chart, cell))).size).toBe(36)
  })
})

describe('the hands of a cell', () => {
  test('facing a check, draws are gone on the river', () => {
    const flop = listsOfCell('noBet', LoosePlus, rangeNames(LoosePlus, HighCard))
    expect(flop.map(read)).toEqual([
      'Loose+ Betting Range: Straight Flush, Four of a Kind, Strong Full House, Weak Full House, Nut Flush, Flush - Not Nut, Strong Straight, Set, Trips - Good Kicker, Trips - Weak Kicker, Top Two pair, Non-Top Two Pair, Overpair, Top Pair - Top Kicker, Top Pair - Second Kicker, Top Pair - Third Kicker, Flush Draw to the Nuts, Combo Draw, Second Pair, Premium Overcards, Gutshot Draw, Backdoor Flush Draw to the Nuts, Air.',
    ])
    // Only the four draws may be missing on the river. Premium Overcards, for one, stay in the
    // betting range.
    const river = rangeNames(LoosePlus, HighCard, true).bet
    expect(flop[0].names.filter(name => !river.includes(name))) //
      .toEqual(['Flush Draw to the Nuts', 'Combo Draw', 'Gutshot Draw', 'Backdoor Flush Draw to the Nuts'])
  })

  test('facing a bet, a hand that raises is not called with', () => {
    const range = rangeNames(TightPlus, ThreePairedCards)
    // Straight Flush is marked for raising and for calling in the range, yet is listed under
    // raising alone. Weak Full House is marked only for calling on this board.
    expect(listsOfCell('bet', TightPlus, range).map(read)).toEqual([
      'Tight+ Raising Range: Straight Flush, Four of a Kind, Strong Full House.',
      'Tight+ Calling Range: Weak Full House.',
    ])
    expect(membership('bet', range, 'Weak Full House')).toBe('It is part of your calling range.')
    expect(membership('bet', range, 'Four of a Kind')).toBe('It is part of your raising range.')
    expect(membership('bet', range, 'Set')).toBe('Your hand is not part of the recommended raising or calling range.')
    expect(membership('noBet', range, 'Air')).toBe('It is part of your betting range.')
  })
})

test('the overview adds up tier by tier', () => {
  const lines = (chart: GameplanChart) => tierGroups(chart).map(group => group.lists.map(read))
  expect(lines('noBet')).toEqual([
    [
      'Tight+ Betting Range (on 3 Paired Cards): Straight Flush, Four of a Kind, Strong Full House, Air.',
      'Tight+ Betting Range (on 4 Flush Cards): + Weak Full House, Nut Flush.',
      'Tight+ Betting Range (on 4 Straight Cards): + Flush - Not Nut, Strong Straight.',
      'Tight Betting Range: + Set, Trips - Good Kicker, Trips - Weak Kicker, Top Two pair, Non-Top Two Pair, Overpair, Top Pair - Top Kicker, Flush Draw to the Nuts, Combo Draw.',
      'Loose Betting Range: + Top Pair - Second Kicker, Top Pair - Third Kicker, Gutshot Draw.',
      'Loose+ Betting Range: + Second Pair, Premium Overcards, Backdoor Flush Draw to the Nuts.',
    ],
  ])
  // The chart bet yields two groups, first the raises, then the hands that only call.
  const [raising, callOnly] = lines('bet')
  expect(raising.slice(1)).toEqual([
    'Tight+ Raising Range (on 4 Flush Cards): + Weak Full House, Nut Flush, Flush Draw to the Nuts, Combo Draw.',
    'Tight+ Raising Range (on 4 Straight Cards): + Flush - Not Nut, Strong Straight.',
    'Tight Raising Range: + Set, Trips - Good Kicker, Trips - Weak Kicker.',
    'Loose Raising Range: + Top Two pair.',
    'Loose+ Raising Range: + Non-Top Two Pair, Overpair, Top Pair - Top Kicker.',
  ])
  // Unlike the raises, these lists don't add up: Weak Straight stands in full both under 4
  // Straight Cards and under Tight. A hand that a wider tier raises would otherwise have to be
  // taken out again.
  expect(callOnly.slice(0, 4)).toEqual([
    'Tight+ Call-only (on 3 Paired Cards): Weak Full House.',
    'Tight+ Call-only (on 4 Flush Cards): Flush - Not Nut.',
    'Tight+ Call-only (on 4 Straight Cards): Weak Straight.',
    'Tight Call-only: Weak Straight, Top Two pair, Non-Top Two Pair, Overpair, Top Pair - Top Kicker, Top Pair - Second Kicker, Top Pair - Third Kicker, Top Pair - Weak Kicker, Weak Pair Plus Draw, Flush Draw - Not to the Nuts, Open-Ended Straight Draw, Underpair.',
  ])
})
