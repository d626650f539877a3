import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { createSurroundings, keyPress } from '../../tools/testing/game'
import { RANGE_FAMILIES } from '../core/range-families'
import { seatsOfTable, type PlayerCount } from '../core/seats'
import { categoryMenu } from '../core/spot-categories'
import { betsOfCategory, opponentSeats, parseSpot, spotKey } from '../core/spots'
import type { RangeTable } from '../core/starting-hands'
import type { PreflopAnswer } from '../ranges/preflop-decision'
import type { RangeFeedback } from '../ranges/range-feedback'
import { rangeTable } from '../ranges/range-tables'
import { AnswerKeys } from '../training/answer-keys'
import { ANY_SPOT, readChosenSpots, type ChosenSpots } from './chosen-spots'
import { PreflopTrainer } from './preflop.trainer'

beforeEach(() => {
  vi.useFakeTimers()
  for (const key of ['genericTourShown', 'preflopTourShown']) localStorage.setItem(key, 'yes')
})
afterEach(() => vi.useRealTimers())

const PLAYER = { uid: '7', email: 'ann@example.org', displayName: 'Ann' }
const WRONG: Record<string, PreflopAnswer> = { Fold: 'Raise', Call: 'Fold', Raise: 'Fold' }

/** A trainer on a device with these settings, at full speed unless they say otherwise. */
function train(
  settings: Record<string, string> = {},
  chosen: Partial<ChosenSpots> = {},
  tableOf: () => Promise<RangeTable | undefined> = async () => undefined,
) {
  const stored = { playOrPractice: 'play', pokerSpeed: '7', ...settings }
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value)
  const { log, surroundings } = createSurroundings(PLAYER)
  const counted: unknown[][] = []
  const shown: RangeFeedback[] = []
  let close: () => void = () => undefined
  const trainer = new PreflopTrainer(
    {
      ...surroundings,
      analytics: { logEvent: name => log.push(name), setCurrentScreen: screen => log.push(`screen ${screen}`) },
      preflopStats: { updatePreflopStats: (...answer) => counted.push(answer) },
      rangeView: {
        show: feedback => {
          shown.push(feedback)
          return new Promise<void>(resolve => (close = resolve))
        },
        close: () => log.push('range closed'),
      },
      ownRanges: { tableOf },
    },
    { ...ANY_SPOT, ...chosen },
  )
  trainer.game.start()
  /** And goes on at once. */
  const answerRight = () => {
    const { decision } = trainer.question()!
    trainer.game.answerSelected(decision.correctActions[0])
    trainer.game.hurry()
  }
  const closeRange = async () => {
    close()
    await vi.advanceTimersByTimeAsync(0)
  }
  const answerWrong = async () => {
    const { correctActions } = trainer.question()!.decision
    trainer.game.answerSelected(WRONG[correctActions[0]])
    await closeRange()
  }
  return { trainer, surroundings, log, counted, shown, answerRight, answerWrong, closeRange }
}

test('every spot that a family can have is dealt, asked and answered', () => {
  let spots = 0
  for (const players of [6, 9] satisfies PlayerCount[]) {
    for (const { name, stack } of RANGE_FAMILIES) {
      for (const category of categoryMenu(stack, players, 'Any').slice(1)) {
        const bets = betsOfCategory(category)!
        for (const hero of seatsOfTable(players)) {
          const opponents = opponentSeats(bets, hero, players)
          for (const opponent of bets === 1 ? opponents.slice(0, 1) : opponents) {
            const chosen = {
              action: category,
              yourPosition: hero,
              opponentPosition: bets === 1 ? 'Any' : opponent,
            } as const
            const { trainer, answerRight } = train({ preflopRange: name, numberOfPlayers: `${players}` }, chosen)
            const spot = trainer.question()?.decision.scenarioText
            expect([name, spot]).toEqual([name, spotKey({ bets, hero, opponent })])
            expect([name, spot, trainer.isAsked()]).toEqual([name, spot, true])
            answerRight()
            expect([name, spot, trainer.game.standing().nrCorrectAnswers]).toEqual([name, spot, 1])
            spots++
          }
        }
      }
    }
  }
  expect(spots).toBeGreaterThan(2000)
})

test('the table plays the spot, opens the answers with the last action, and clears the badges two steps later', () => {
  const chosen = { action: 'Opponent 4-bet', yourPosition: 'BB', opponentPosition: 'CO' } as const
  const { trainer, log } = train({ pokerSpeed: '6' }, chosen)
  const seats = () =>
    trainer.table().seats.map(({ label, action, streetBet }) => `${label} ${action || '-'} ${streetBet}`)
  expect([trainer.isAsked(), trainer.game.answersOpen()]).toEqual([false, false])
  vi.advanceTimersByTime(6 * 200)
  expect(trainer.isAsked()).toBe(false)
  vi.advanceTimersByTime(200)
  expect(trainer.isAsked()).toBe(true)
  expect(seats()).toEqual(['BB Reraise 12', 'LJ Fold 0', 'HJ Fold 0', 'CO Reraise 23', 'BTN Fold 0', 'SB Fold 0.5'])
  expect(trainer.table().pot).toBe('35.5')
  expect(log.filter(entry => entry === 'chip')).toHaveLength(3)
  vi.advanceTimersByTime(400)
  expect(seats()[3]).toBe('CO - 23')
})

test('a right answer right after a mistake does not count, and every answer enters the statistics', async () => {
  const { trainer, counted, answerRight, answerWrong, log } = train({}, { action: 'Unopened pot', yourPosition: 'CO' })
  answerRight()
  await answerWrong()
  answerRight()
  answerRight()
  expect(trainer.game.standing()).toMatchObject({ nrCorrectAnswers: 2, nrMistakes: 1 })
  const row = [PLAYER, 'Cash - 100 bb KVX', 'Unopened pot', 'CO']
  expect(counted).toEqual([true, false, true, true].map(right => [...row, right]))
  expect(log).toContain('preflopWithCash_100_KVX_Ranges')
})

test('the third mistake ends the game; its mistakes come back with their cards and rolls, and nothing is saved again', async () => {
  const { trainer, log, answerWrong, answerRight } = train({ rng: 'Low', preflopRange: 'Cash - 100 bb KVX' })
  for (let mistake = 1; mistake <= 3; mistake++) await answerWrong()
  expect([trainer.game.view(), trainer.game.reasonGameOver()]).toEqual(['end card', 'You made three mistakes.'])
  const mistakes = trainer.mistakes()
  expect(mistakes).toHaveLength(3)

  localStorage.setItem('showRangeOnlyOnMistakes', 'yes')
  trainer.replayMistakes()
  for (const { question } of mistakes) {
    expect(trainer.question()).toBe(question)
    await answerWrong()
    expect(trainer.question()).toBe(question)
    answerRight()
  }
  expect([trainer.game.view(), trainer.game.standing().nrMistakes, trainer.mistakes()]).toEqual([
    'end card',
    6,
    mistakes,
  ])
  expect(log.filter(entry => entry.startsWith('saved'))).toHaveLength(1)
})

test('in practice the chart follows every answer, and the player goes on by himself', async () => {
  const { trainer, shown, answerRight, closeRange } = train({ playOrPractice: 'practice' })
  const first = trainer.question()
  answerRight()
  expect(shown[0].answered).toMatchObject({ isRight: true, handType: first!.decision.handType })
  trainer.goOnAfterChart()
  await closeRange()
  expect([trainer.waitsForNext(), trainer.answers(), trainer.question()]).toEqual([true, [], first])
  new AnswerKeys().press(keyPress('Enter'), trainer.keyActions)
  expect([trainer.waitsForNext(), trainer.isAsked()]).toEqual([false, true])
})

test.each([
  ['Opponent 5-bet', 'Cash - 100 bb KVX'],
  ['Opponent 4-bet', 'MTT - 40 bb GTO'],
  ['Opponent 3-bet', 'MTT - 20 bb KVX'],
  ['Opponent raised', 'MTT - 10 bb KVX'],
  ['Opponent raised', 'MTT - 5 bb Simple'],
] as const)('%s with %s is an all-in: there is no raise, and its key calls', (action, preflopRange) => {
  const { trainer, log } = train({ preflopRange, raiseKey: 'R' }, { action })
  expect(trainer.answers().map(({ disabled }) => disabled)).toEqual([false, false, true])
  expect(trainer.question()!.decision.correctActions).not.toContain('Raise')
  const { callWeight } = trainer.question()!.decision
  new AnswerKeys().press(keyPress('r'), trainer.keyActions)
  expect(log.includes('wrongAnswer')).toBe(callWeight === 0)
})

test.each([
  ['MTT - 5 bb KVX', 'Opponent raised', ['BB 1', 'CO 5'], '4'],
  ['MTT - 40 bb GTO', 'Opponent 3-bet', ['CO 2.3', 'BB 9.2'], '37.7'],
  ['Cash - 100 bb GTO 2bb', 'Opponent raised', ['BB 1', 'CO 2'], '99'],
  ['Cash - 100 bb GTO 3bb', 'Opponent raised', ['BB 1', 'CO 3'], '99'],
] as const)('%s, %s: what lies before the two, and behind', (preflopRange, action, bets, stack) => {
  const [yourPosition, opponentPosition] =
    action === 'Opponent 3-bet' ? (['CO', 'BB'] as const) : (['BB', 'CO'] as const)
  const { trainer } = train({ preflopRange }, { action, yourPosition, opponentPosition })
  const [hero, ...others] = trainer.table().seats
  const opponent = others.find(({ label }) => label === opponentPosition)!
  expect([hero, opponent].map(({ label, streetBet }) => `${label} ${streetBet}`)).toEqual(bets)
  expect(String(hero.stackAmount)).toBe(stack)
})

test('a roll that was left on is off where no hand is mixed, and stays stored', () => {
  const rolled = (preflopRange: string) => train({ rng: 'Low', preflopRange }).trainer.roll()
  expect([rolled('Cash - 100 bb KVX'), rolled('Cash - 100 bb Pro')]).toEqual([undefined, expect.any(Number)])
  expect(localStorage.getItem('rng')).toBe('Low')
})

test('nothing of a question outlives its screen', () => {
  const { trainer, log } = train({ pokerSpeed: '0' }, { action: 'Opponent 5-bet' })
  trainer.game.leave()
  log.length = 0
  vi.advanceTimersByTime(60_000)
  expect([log, trainer.isAsked()]).toEqual([[], false])
})

test('300 questions in a row open their answers, on either table', () => {
  for (const numberOfPlayers of ['6', '9']) {
    const { trainer } = train({ numberOfPlayers, playOrPractice: 'practice', preflopRange: 'MTT - 20 bb GTO' })
    for (let question = 0; question < 300; question++) {
      expect([trainer.isAsked(), parseSpot(trainer.question()!.decision.scenarioText)]).toEqual([
        true,
        expect.anything(),
      ])
      trainer.next()
    }
  }
})

test('a choice that no settings screen made is any spot', () => {
  const spot = { action: 'Opponent raised', yourPosition: 'BB', opponentPosition: 'CO' }
  expect(readChosenSpots({ navigationId: 3, ...spot })).toEqual(spot)
  expect([readChosenSpots(null), readChosenSpots({ action: 7, yourPosition: 'toString' })]).toEqual([
    ANY_SPOT,
    ANY_SPOT,
  ])
})

describe('a collection of the player’s own', () => {
  const chosen = { preflopRange: 'Mine', rng: 'Low' }

  test('is read before the first question, anew for every game, whatever another tab has chosen', async () => {
    const tableOf = vi.fn(async () => ({ ...rangeTable('cash_100'), OpenCO: { '72o': 1 }, OpenBTN: { '72o': 1 } }))
    const spot = { action: 'Unopened pot', yourPosition: 'CO' } as const
    const { trainer, log, counted, answerRight } = train(chosen, spot, tableOf)
    expect(trainer.question()).toBeUndefined()
    await vi.advanceTimersByTimeAsync(0)
    expect(trainer.question()).toMatchObject({ range: 'Mine', decision: { handType: '72o', correctAnswer: 'Raise' } })
    expect(log.filter(event => event.startsWith('preflopWith'))).toEqual([
      'preflopWithWithRNGUserRange',
      'preflopWithUserRanges',
    ])
    answerRight()
    expect(counted).toEqual([[PLAYER, 'Mine', 'Unopened pot', 'CO', true]])
    localStorage.setItem('preflopRange', 'Cash - 100 bb KVX')
    trainer.game.start()
    expect(tableOf).toHaveBeenCalledTimes(2)
  })

  test('that isn’t there gives way to KVX, and nothing is asked of one that can’t be read until another try', async () => {
    const gone = train(chosen)
    await vi.advanceTimersByTimeAsync(0)
    expect(gone.trainer.question()!.range).toBe('Cash - 100 bb KVX')

    const tableOf = vi.fn(async () => rangeTable('cash_100')).mockRejectedValueOnce(new Error('No answer.'))
    const { trainer } = train(chosen, {}, tableOf)
    await vi.advanceTimersByTimeAsync(0)
    expect([trainer.question(), trainer.nothingToAsk()]).toEqual([
      undefined,
      { heading: '"Mine" could not be loaded', reason: 'No answer.', canTryAgain: true },
    ])
    trainer.game.start()
    await vi.advanceTimersByTimeAsync(0)
    expect([trainer.question()!.range, trainer.nothingToAsk()]).toEqual(['Mine', undefined])
  })

  test('without hands for the chosen spots says so, and takes the question for play or practice away', async () => {
    const { trainer, surroundings } = train({ ...chosen, playOrPractice: 'ask' }, {}, async () => ({}))
    const close = vi.spyOn(surroundings.alerts, 'close')
    await vi.advanceTimersByTimeAsync(0)
    expect(trainer.nothingToAsk()!.reason).toBe('"Mine" has no hands for the chosen spots.')
    expect(close).toHaveBeenCalled()
  })

  test('asks nothing of a player who has left meanwhile', async () => {
    const { trainer } = train(chosen)
    trainer.game.leave()
    await vi.advanceTimersByTimeAsync(0)
    expect(trainer.question()).toBeUndefined()
  })
})
