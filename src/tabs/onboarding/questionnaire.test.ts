import { beforeEach, expect, test, vi } from 'vitest'
import type { Properties } from '../../platform/event-reports'
import type { PlatformName } from '../../platform/native'
import { createEmptyOnboardingState, type OnboardingState } from './answers'
import { Questionnaire } from './questionnaire'
import { recommend } from './recommended-start'
import { summaryOf } from './steps'

let events: Properties[]
const completed = vi.fn()

/** With a carousel that brings the next slide at once. */
function start(platform: PlatformName): Questionnaire {
  events = []
  completed.mockClear()
  const questionnaire: Questionnaire = new Questionnaire(platform, {
    logEvent: (name, properties) => events.push({ name, ...properties }),
    nextSlide: () => questionnaire.onSlideChange(questionnaire.activeIndex() + 1),
    setUserProperties: properties => events.push(properties),
    completed,
  })
  return questionnaire
}

const steps = () => events.filter(({ name }) => name === 'onboarding_step_completed')

beforeEach(() => {
  vi.useFakeTimers()
})

test('a phone asks everything, and tells each step once', () => {
  const questionnaire = start('android')
  for (const step of ['welcome', 'value', 'value-proof', 'value-personalize'] as const) {
    questionnaire.completeStepAndContinue(step)
  }
  questionnaire.toggleGameType('tournaments', true)
  questionnaire.toggleGameType('cash', true)
  questionnaire.completeStepAndContinue('game-type')
  questionnaire.selectCard('where', 'Live')
  questionnaire.selectCard('goal', 'WinBig')
  questionnaire.selectCard('level', 'Beginner')
  questionnaire.selectCard('knowledge', 'Rules')
  questionnaire.selectCard('practice', 'Serious')
  vi.advanceTimersByTime(61_400)
  questionnaire.completeSummaryAndFinish()

  expect(steps().map(event => event['step_index'])).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11])
  expect(steps()[4]).toMatchObject({
    selected_game_types: ['cash', 'tournaments'],
    selection_count: 2,
    total_steps: 11,
  })
  expect(steps()[8]).toMatchObject({ step_id: 'skill-detail', selection: 'Rules', detail_branch: 'knowledge' })
  expect(events.at(-1)).toMatchObject({
    name: 'onboarding_completed',
    completion_method: 'questions',
    duration_seconds: 61,
    last_step_id: 'summary',
    level: 'Beginner',
    focus: 'Undefined',
    game_type_count: 2,
    has_recommendation_data: true,
  })
  expect(completed).toHaveBeenCalledExactlyOnceWith(questionnaire.state())
  expect(events.at(-2)).toEqual({ poker_experience: 'beginner' })
  expect(localStorage.getItem('poker_experience')).toBe('beginner')
  expect(JSON.parse(localStorage.getItem('introData')!)).toMatchObject({
    introGoal: 'WinBig',
    introPractice: 'Serious',
  })
})

test('the website asks two questions, and the second answer ends it', () => {
  const questionnaire = start('web')
  questionnaire.completeStepAndContinue('value')
  questionnaire.selectCard('level', 'Advanced')
  questionnaire.selectCard('focus', 'Math')
  expect(steps().map(event => event['step_id'])).toEqual(['value', 'level', 'skill-detail'])
  expect(events.at(-1)).toMatchObject({ name: 'onboarding_completed', last_step_id: 'skill-detail' })
  expect(completed).toHaveBeenCalledOnce()
})

test('who swipes on and changes an answer is heard, but told once', () => {
  const questionnaire = start('ios')
  questionnaire.onSlideChange(4)
  questionnaire.onSlideChange(3)
  expect(steps()).toMatchObject([{ step_id: 'game-type', selection_count: 0 }])
  questionnaire.onSlideChange(7)
  questionnaire.selectCard('level', 'Beginner')
  questionnaire.selectCard('knowledge', 'Rules')
  questionnaire.onSlideChange(7)
  questionnaire.selectCard('level', 'Advanced')
  expect(questionnaire.state()).toMatchObject({ level: 'Advanced', knowledge: 'Undefined' })
  expect(questionnaire.detailQuestion().topic).toBe('focus')
  expect(steps()).toHaveLength(3)
  expect(steps()[1]).toMatchObject({ selection: 'Beginner' })
})

test('who skips it is not reported as done', () => {
  start('android').requestSkipIntro()
  expect(events.map(({ name }) => name)).toEqual(['onboarding_started'])
  expect(completed).toHaveBeenCalledExactlyOnceWith(createEmptyOnboardingState())
  expect(localStorage.getItem('poker_experience')).toBeNull()
})

const state = (answers: Partial<OnboardingState>) => ({ ...createEmptyOnboardingState(), ...answers })

test('the summary has a line for every answer', () => {
  const gameTypes = { cash: true, tournaments: false, unknown: true }
  expect(summaryOf(state({ gameTypes, where: 'Nowhere', level: 'Beginner', practice: 'Casual' }))).toEqual([
    { lead: 'You want to learn', values: ['Cash games', "Don't know yet"] },
    { lead: 'You mostly play', values: ['You are not playing yet'] },
    { lead: 'You want to practice', values: ['5 minutes / day'] },
    { lead: 'You are', values: ['Beginner'] },
    { lead: 'Your knowledge level is', values: [] },
    { lead: 'You goal is to', values: [] },
  ])
})

test.each<[Partial<OnboardingState>, string[], RegExp | undefined]>([
  [{}, [], undefined],
  [{ level: 'Beginner', knowledge: 'None' }, ['Hand Ranking', 'Read intro'], /new to poker/],
  [{ level: 'Beginner', knowledge: 'Rules' }, ['Hand Ranking'], /know the rules/],
  [{ level: 'Beginner' }, ['Try Preflop Simulator'], /basic understanding/],
  [{ level: 'Intermediate', focus: 'Postflop' }, ['Try Postflop Simulator'], /focus is postflop/],
  [{ level: 'Advanced', focus: 'Math' }, ['Try Odds Trainer'], /poker math/],
  [{ level: 'Advanced' }, ['Try Preflop Simulator'], undefined],
])('%j leads to %j', (answers, labels, text) => {
  const recommendation = recommend(state(answers))
  expect(recommendation.starts.map(({ label }) => label)).toEqual(labels)
  if (text) expect(recommendation.text).toMatch(text)
  else expect(recommendation.text).toBeUndefined()
})
