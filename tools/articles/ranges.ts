import { getCallScenarioPreflop, getRaiseScenarioPreflop, spotOfRange } from '../../src/core/spots'
import { ALL_HANDS, type HandWeights, type StartingHandKey } from '../../src/core/starting-hands'
import { rangeSize } from '../../src/ranges/range-size'
import { rangeTable } from '../../src/ranges/range-tables'

interface Decision {
  raise: HandWeights
  call: HandWeights
}

/** "cash_100_kvx 3BetBBvsBTN": the name of one range, to raise or to call with, stands for the whole decision. */
function decision(what: string): Decision {
  const [, table, name] = /^(\w+) (.+)$/.exec(what) ?? []
  const spot = spotOfRange(name)
  if (!spot) throw new Error(`No decision has a range called ${name}`)
  const ranges = rangeTable(table)
  return { raise: ranges[getRaiseScenarioPreflop(spot)!], call: ranges[getCallScenarioPreflop(spot)!] }
}

const answerOf = ({ raise, call }: Decision, hand: StartingHandKey) =>
  raise[hand] ? 'raise' : call[hand] ? 'call' : 'fold'

const SHARES: Readonly<Record<string, (raise: number, call: number) => number>> = {
  raise: raise => raise,
  call: (_, call) => call,
  play: (raise, call) => raise + call,
}

/** "raise cash_100_kvx OpenBTN": how many of all hands do it. */
export function share(what: string): string {
  const [, action, of] = /^(\w+) (.+)$/.exec(what) ?? []
  if (!Object.hasOwn(SHARES, action)) throw new Error(`{${what}} is no share of hands`)
  const { raise, call } = decision(of)
  return `${Math.round(SHARES[action](rangeSize(raise), rangeSize(call)))}%`
}

/** "cash_100_kvx 3BetBBvsBTN". The charts of the articles have one answer for each hand. */
export function drawChart(what: string, caption: string): string {
  const answers = decision(what)
  const cells = ALL_HANDS.map(hand => {
    if (![answers.raise[hand] ?? 0, answers.call[hand] ?? 0].every(Number.isInteger)) {
      throw new Error(`${what} has several answers for ${hand}`)
    }
    const answer = answerOf(answers, hand)
    return `<i${answer === 'fold' ? '' : ` class="${answer}"`}>${hand}</i>`
  })
  return `<figure><div class="chart">${cells.join('')}</div><figcaption>${caption}</figcaption></figure>\n`
}

/**
 * "cash_100_kvx 4BetCOvsBB" and "raise AA A5s, call TT, fold KJo": what the text beside it says of these hands. Nothing is
 * drawn, but an article can't go on saying what the table no longer does.
 */
export function checkHands(what: string, said: string): string {
  const answers = decision(what)
  for (const [answer, ...hands] of said.split(', ').map(part => part.split(' '))) {
    for (const hand of hands as StartingHandKey[]) {
      const real = ALL_HANDS.includes(hand) ? answerOf(answers, hand) : 'no hand'
      if (real !== answer) throw new Error(`The text says ${answer} for ${hand} in ${what}, and the table ${real}`)
    }
  }
  return ''
}
