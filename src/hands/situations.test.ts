import { describe, expect, test, vi } from 'vitest'
import { dealt, setupOf } from '../../tools/testing/simulator'
import { PlayerAction } from '../core/actions'
import type { SeatName } from '../core/seats'
import type { PreflopAnswer } from '../ranges/preflop-decision'
import { answerHand, skipStreet } from './betting'
import { buildActionButtons, type Decision, type PreflopQuestion } from './decision'
import type { Hand } from './hand'
import { showdownInfoLines, streetInfoLines } from './narration'
import { afterAnswer, afterSkip, opening, type Frame, type Moment } from './script'
import { tableView } from './table-view'
import { determineVillainPreflopRangeKey } from './villain'

const S = 1100
const fullHand = setupOf('full-hand')
const preflop = setupOf('preflop')
const postflop = setupOf('postflop')

/** "1200 LJ Fold": what each frame adds, with its time. */
function tell(hand: Hand, frames: readonly Frame[], from?: Moment): string[] {
  let before = from
  return frames.flatMap(({ at, moment, opens }) => {
    const { street, actions, cards, villainCards, result } = moment
    const news: string[] = []
    if (before && street === before.street && actions > before.actions) {
      const { position } = hand.streets.find(record => record.street === street)!.actions[actions - 1]
      const seat = tableView(hand, moment).seats.find(({ label }) => label === position)!
      news.push(`${seat.label} ${seat.action || 'acts'}`)
    }
    if (before && cards > before.cards) news.push(`card ${cards}`)
    if (before && villainCards && !before.villainCards) news.push('his cards')
    if (result) news.push('result')
    if (opens) news.push(opens)
    before = moment
    return news.map(text => `${at} ${text}`)
  })
}

const lastMoment = (frames: readonly Frame[]): Moment => frames[frames.length - 1].moment

/** The hand after an answer, and what the player sees of it. */
function play(hand: Hand, moment: Moment, answer?: PreflopAnswer, step = S) {
  const next = answerHand(hand, answer)
  const frames = afterAnswer(next, moment, step)
  return { hand: next, moment: lastMoment(frames), story: tell(next, frames, moment) }
}

const begin = (hand: Hand) => ({ hand, moment: lastMoment(opening(hand, S)) })

/** Stack and chips in front, badge first: "Raise 97.5 + 2.5". */
function seat(hand: Hand, moment: Moment, name: SeatName): string {
  const { action, stackAmount = '-', streetBet } = tableView(hand, moment).seats.find(({ label }) => label === name)!
  return [action || [], stackAmount, streetBet ? `+ ${streetBet}` : []].flat().join(' ')
}

describe('the table before the first answer', () => {
  test.each([
    ['2BetCOvsBTN', 3670, { LJ: 'Fold -', HJ: 'Fold -', CO: 'Raise 97.5 + 2.5', BTN: '100' }],
    ['4BetCOvsBTN', 8070, { CO: 'Raise 81 + 19', BTN: 'Raise 92.5 + 7.5', BB: 'Fold -' }],
    ['OpenLJ', 0, { LJ: '100', SB: '99.5 + 0.5' }],
  ])('%s: answers open after %d ms', (spot, at, seats) => {
    const hand = dealt(preflop, spot)
    const last = opening(hand, S).at(-1)!
    expect([last.at, last.opens]).toEqual([at, 'answers'])
    for (const [name, expected] of Object.entries(seats)) {
      expect([name, seat(hand, last.moment, name as 'CO')]).toEqual([name, expected])
    }
    expect(opening(hand, 0).at(-1)!.at).toBe(at && 100)
  })
})

describe('before the flop', () => {
  test('a seat that is not in it folds, the next one 3-bets', () => {
    const { hand, moment } = begin(dealt(fullHand, 'OpenCO', { villain: '7d 2c', deck: 'Ad Ac' }))
    const next = play(hand, moment, 'Raise')
    expect(next.story).toEqual(['0 CO Raise', '1100 BTN Fold', '2200 SB Raise', '3300 BB Fold', '4400 answers'])
    expect((next.hand.decisions[1] as PreflopQuestion).scenarioText).toBe('3BetSBvsCO')
    expect(seat(next.hand, next.moment, 'SB')).toBe('Raise 87.5 + 12.5')
  })

  test('everybody folds', () => {
    const { hand, moment } = begin(dealt(fullHand, 'OpenHJ', { villain: '7d 2c', deck: '7h 2d 8d 2s 9d 2h' }))
    const { story, ...end } = play(hand, moment, 'Raise')
    expect(story).toEqual([
      '0 HJ Raise',
      '1100 CO Fold',
      '2200 BTN Fold',
      '3300 SB Fold',
      '4400 BB Fold',
      '6600 next hand',
    ])
    expect(tableView(end.hand, end.moment).lines).toEqual(['Everybody folded. You win the blinds.'])
  })

  test('a fold is the end of it, and in preflop training any right answer', () => {
    const folded = begin(dealt(fullHand, 'OpenHJ'))
    expect(play(folded.hand, folded.moment, 'Fold').story).toEqual(['0 HJ Fold', '1100 next hand'])
    const answered = begin(dealt(preflop, 'OpenHJ'))
    expect(play(answered.hand, answered.moment, 'Raise').story).toEqual(['1100 next hand'])
  })

  test("the villain answers by his hand's shares of the range that he got there with, and folds the rest", () => {
    const shares = { OpenCO: { AKs: 0.5 }, '4BetCOvsBTN': { AKs: 0.125 }, 'Call 3BetCOvsBTN': { AKs: 0.25 } }
    const setup = setupOf('full-hand', { rangeTable: { ...fullHand.rangeTable, ...shares } })
    const { hand } = begin(dealt(setup, '2BetCOvsBTN', { villain: 'Ah Kh' }))
    const answers = [0.24, 0.26, 0.74, 0.76].map(drawn => {
      const random = vi.spyOn(Math, 'random').mockReturnValue(drawn)
      const { actions } = answerHand(hand, 'Raise').streets[0]
      random.mockRestore()
      return PlayerAction[actions.at(-1)!.action]
    })
    expect(answers).toEqual(['Raise3x', 'Call', 'Call', 'Fold'])
  })

  test('all in and called', () => {
    const { hand, moment } = begin(dealt(fullHand, '4BetCOvsBTN', { villain: 'Ad Ac' }))
    const next = play(hand, moment, 'Raise')
    expect(next.story).toEqual([
      '0 BTN All In',
      '1100 CO Call',
      '2200 his cards',
      '2700 card 3',
      '3900 card 4',
      '4500 card 5',
      '5100 result',
      '5100 NEXT',
    ])
    expect(seat(next.hand, next.moment, 'BTN')).toMatch(/ 0$/)
    expect(tableView(next.hand, next.moment).pot).toBe('201.5')
    expect(showdownInfoLines(next.hand, next.moment)).toHaveLength(3)
  })

  test('against an all-in there is no raise', () => {
    const { hand, moment } = begin(dealt(setupOf('preflop', { range: 'MTT - 20 bb KVX' }), '3BetBBvsCO'))
    expect(seat(hand, moment, 'BB')).toBe('All In 0 + 20')
    expect(buildActionButtons(hand.decisions[0]).map(button => button.label)).toEqual(['Fold', 'Call'])
  })
})

describe('after the flop', () => {
  const board = 'Kd 7c 2h 4s 9d'

  test('the big blind calls the button and acts first', () => {
    const hand = dealt(postflop, 'oRaiseBTN_uCallBB', { board })
    const frames = opening(hand, S)
    const { moment } = frames.at(-1)!
    expect(tell(hand, frames).slice(-4)).toEqual(['8070 card 1', '9170 card 2', '10270 card 3', '10270 answers'])
    expect(tableView(hand, moment).pot).toBe('5.5')
    expect(streetInfoLines(hand, moment)).toEqual(['BTN raised.', 'You called in BB.'])
  })

  /** The gameplan tells a certain action for the open question. */
  const toldTo = (action: PlayerAction, hand: Hand): Hand => ({
    ...hand,
    decisions: [...hand.decisions.slice(0, -1), { ...hand.decisions.at(-1), action } as Decision],
  })

  test('a bet is raised', () => {
    const cards = { hero: 'Ah Ks', villain: '7h 7s', board }
    const { hand, moment } = begin(dealt(postflop, 'oRaiseBTN_uCallBB', cards))
    const next = play(toldTo(PlayerAction.Bet33, hand), moment)
    expect(next.story).toEqual(['0 BB Bet 33%', '900 BTN Raise', '900 answers'])
    expect(tableView(next.hand, next.moment)).toMatchObject({ pot: '12.7', lines: [] })
    const [bb, btn] = [seat(next.hand, next.moment, 'BB'), seat(next.hand, next.moment, 'BTN')]
    expect([bb, btn]).toEqual(['95.7 + 1.8', 'Raise 92.1 + 5.4'])
  })

  test('a decision left open costs the call, and the next card comes at once', () => {
    const cards = { hero: '8h 7s', villain: 'Ah Ks', board }
    const { hand, moment } = begin(dealt(postflop, 'oRaiseCO_uCallBTN', cards))
    expect([tableView(hand, moment).pot, seat(hand, moment, 'CO')]).toEqual(['8.6', 'Bet 33% 95.4 + 2.1'])
    const next = skipStreet(hand)
    const frames = afterSkip(next, moment, S)
    expect(tell(next, frames, moment).slice(0, 1)).toEqual(['0 card 4'])
    expect(tableView(next, frames[0].moment).pot).toBe('10.7')
  })

  test('a hand that ends on the flop', () => {
    const cards = { villain: 'Ac 5s', board }
    const { hand, moment } = begin(dealt(setupOf('flop'), 'oRaiseBTN_uCallBB', cards))
    expect(play(hand, moment).story).toEqual(['0 BB Check', '900 BTN Check', '2000 next hand'])
  })

  /** The turn of a button's hand against the big blind, nothing bet so far. */
  function turn(action: PlayerAction, villain: string) {
    const flop = begin(dealt(postflop, 'uRaiseBTN_oCallBB', { hero: 'Ah 3s', villain, board }))
    const hand = skipStreet(flop.hand)
    const moment = lastMoment(afterSkip(hand, flop.moment, S))
    return play(toldTo(action, hand), moment)
  }

  test('all in on the turn and called: the call shows at once', () => {
    const { hand, moment, story } = turn(PlayerAction.AllIn, 'Qc 4d')
    expect(story).toEqual(['0 BTN All In', '0 BB Call', '0 his cards', '500 card 5', '1100 result', '1100 NEXT'])
    expect(tableView(hand, moment).pot).toBe('200.5')
  })

  test('the villain folds to a bet', () => {
    const { hand, moment, story } = turn(PlayerAction.Bet66, 'Ac 8d')
    expect(story).toEqual(['0 BTN Bet 66%', '0 NEXT', '900 BB Fold', '2000 his cards'])
    const { lines, pot } = tableView(hand, moment)
    expect(pot).toBe('9.1')
    expect(lines).toEqual(['BB folded. You win 5.5.'])
  })

  test('the villain has got there by his last action before the flop', () => {
    const hand = dealt(postflop, 'oRaiseBTN_uRaiseBB_oCallBTN')
    expect(determineVillainPreflopRangeKey(hand)).toBe('Call 3BetBTNvsBB')
  })
})
