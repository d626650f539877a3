import { expect, test } from 'vitest'
import { chartsFor, parseRange } from './charts'
import { CHARTS } from './data/charts'
import { betOf, stackOf, type GameName } from './games'
import { combosIn } from './hands'
import { NODES } from './nodes'
import { totalsFor } from './totals'

test.each([
  ['TT+ 22:.5', 33],
  ['ATs+ A5s-A2s A4s:0', 28],
  ['QTo+ KJo 72o:.25', 39],
])('%s is %f combos', (text, combos) => {
  expect(combosIn(parseRange(text))).toBe(combos)
})

test('a range with a misprint is refused', () => {
  expect(() => parseRange('AKs AQ$')).toThrow('"AQ$"')
  expect(() => parseRange('AKs  AQs')).toThrow()
  expect(() => parseRange('QKs')).toThrow()
})

test('no chart raises a hand more often than it plays it', () => {
  const wrong = Object.values(CHARTS).flatMap(charts =>
    Object.entries(charts)
      .filter(([, { raise, play = raise }]) => {
        const played = parseRange(play)
        return parseRange(raise).some((raised, hand) => raised > played[hand])
      })
      .map(([key]) => key),
  )
  expect(wrong).toEqual([])
})

const DEEP: GameName[] = ['cash_default', 'cash_2bb', 'cash_3bb', 'mtt_100bb', 'mtt_40bb', 'mtt_20bb']

test.each(DEEP)('%s has a chart and totals for every decision short of an all-in', game => {
  for (const node of NODES) {
    if (betOf(game, node.bets, node.opener, node.answerer) === stackOf(game)) continue
    expect(chartsFor(game, node).share).toBeLessThanOrEqual(1)
    expect(totalsFor(game, node).raise).toBeGreaterThan(0)
  }
})
