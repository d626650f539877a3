import { expect, test } from 'vitest'
import { changesOf } from './address'
import { chartContextTitle, chartPrimarySizeLabel } from './chart-header'
import { ViewedContext } from './viewed-context'

test.each([
  ['', 'LJ Open', 'Open 2.5bb'],
  ['hero=SB', 'SB Open', 'Open 3bb'],
  ['scenario=vs-raise&hero=BTN&villain=CO', 'BTN vs CO Open', '3-bet 7.5bb'],
  ['scenario=vs-3bet&hero=CO&villain=BTN', 'CO vs BTN 3-bet', '4-bet 19bb'],
  ['scenario=vs-4bet&hero=BTN&villain=CO', 'BTN vs CO 4-bet', '5-bet jam'],
  ['scenario=vs-5bet&hero=CO&villain=BTN', 'CO vs BTN 5-bet', 'vs 5-bet jam'],
  ['format=mtt&stack=40&scenario=vs-raise&hero=BTN&villain=CO', 'BTN vs CO Open', '3-bet 6.9bb'],
  ['format=mtt&stack=40&scenario=vs-3bet&hero=CO&villain=BTN', 'CO vs BTN 3-bet', '4-bet jam'],
  ['format=mtt&stack=10', 'LJ Open', 'Open jam'],
  // 3.5 times 2.3 lies just below 8.05 in the machine's numbers.
  ['format=mtt&scenario=vs-raise&hero=BTN&villain=CO', 'BTN vs CO Open', '3-bet 8bb'],
  ['format=mtt&scenario=vs-raise&hero=SB&villain=CO', 'SB vs CO Open', '3-bet 10.4bb'],
])('"%s" is headed %s, %s', (address, title, size) => {
  const query = new URLSearchParams(address)
  const changes = changesOf(name => query.get(name))
  const context = changes.reduce((shown, change) => change(shown), new ViewedContext())
  expect([chartContextTitle(context), chartPrimarySizeLabel(context)]).toEqual([title, size])
})
