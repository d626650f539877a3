import { ALL_SPOTS, getCallScenarioPreflop, getRaiseScenarioPreflop } from '../../src/core/spots'
import { ALL_HANDS, type HandWeights } from '../../src/core/starting-hands'
import { rangeSize } from '../../src/ranges/range-size'
import { rangeTable } from '../../src/ranges/range-tables'

/** A raise range's name stands for its whole decision. */
const CALLS = new Map(ALL_SPOTS.map(spot => [getRaiseScenarioPreflop(spot), getCallScenarioPreflop(spot)]))

function decision(table: string, raiseName: string): { raise: HandWeights; call: HandWeights } {
  const callName = CALLS.get(raiseName)
  if (!callName) throw new Error(`No decision has a raise range called ${raiseName}`)
  const ranges = rangeTable(table)
  return { raise: ranges[raiseName], call: ranges[callName] }
}

const SHARES: Readonly<Record<string, (raise: number, call: number) => number>> = {
  raise: raise => raise,
  call: (_, call) => call,
  play: (raise, call) => raise + call,
}

/** "raise cash_100_kvx OpenBTN": how many of all hands do it. */
export function share(what: string): string {
  const [action, table, name] = what.split(' ')
  if (!Object.hasOwn(SHARES, action)) throw new Error(`{${what}} is no share of hands`)
  const { raise, call } = decision(table, name)
  return `${Math.round(SHARES[action](rangeSize(raise), rangeSize(call)))}%`
}

/** "cash_100_kvx 3BetBBvsBTN". The charts of the articles have one answer for each hand. */
export function drawChart(what: string, caption: string): string {
  const [table, name] = what.split(' ')
  const { raise, call } = decision(table, name)
  const cells = ALL_HANDS.map(hand => {
    const [raised = 0, called = 0] = [raise[hand], call[hand]]
    if (![raised, called].every(Number.isInteger)) throw new Error(`${what} has several answers for ${hand}`)
    return `<i${raised ? ' class="raise"' : called ? ' class="call"' : ''}>${hand}</i>`
  })
  return `<figure><div class="chart">${cells.join('')}</div><figcaption>${caption}</figcaption></figure>\n`
}
