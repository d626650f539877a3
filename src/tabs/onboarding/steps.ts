import type { PlatformName } from '../../platform/native'
import { GAME_TYPES, type OnboardingGameType, type OnboardingState } from './answers'

const PHONE_STEPS = [
  'welcome',
  'value',
  'value-proof',
  'value-personalize',
  'game-type',
  'where',
  'goal',
  'level',
  'skill-detail',
  'practice',
  'summary',
] as const
export type OnboardingStepId = (typeof PHONE_STEPS)[number]

/** A visitor of the website hasn't installed anything yet, and is asked for little. */
export const ONBOARDING_STEPS: Readonly<Record<PlatformName, readonly OnboardingStepId[]>> = {
  web: ['value', 'level', 'skill-detail'],
  android: PHONE_STEPS,
  ios: PHONE_STEPS,
}

/** The questions with one answer. */
export type OnboardingTopic = Exclude<keyof OnboardingState, 'gameTypes'>

export interface Question {
  readonly topic: OnboardingTopic
  readonly step: OnboardingStepId
  readonly text: string
  readonly options: readonly {
    readonly value: string
    readonly text: string
    readonly side?: string
    /** In the summary, where it is worded differently. */
    readonly summary?: string
  }[]
}

export const QUESTIONS = {
  where: {
    topic: 'where',
    step: 'where',
    text: 'Where do you mostly play?',
    options: [
      { value: 'Online', text: 'Online' },
      { value: 'Live', text: 'Live' },
      { value: 'Nowhere', text: "I'm not playing yet", summary: 'You are not playing yet' },
    ],
  },
  goal: {
    topic: 'goal',
    step: 'goal',
    text: 'What is your goal?',
    options: [
      { value: 'Pro', text: 'Become a pro' },
      { value: 'WinBig', text: 'Learn to win big money', summary: 'Win big money' },
      { value: 'Fun', text: 'Learn for fun' },
    ],
  },
  level: {
    topic: 'level',
    step: 'level',
    text: 'What is your current level?',
    options: [
      { value: 'Beginner', text: 'Beginner' },
      { value: 'Intermediate', text: 'Intermediate' },
      { value: 'Advanced', text: 'Advanced' },
    ],
  },
  knowledge: {
    topic: 'knowledge',
    step: 'skill-detail',
    text: 'What is your knowledge level?',
    options: [
      { value: 'None', text: 'I am new to poker', summary: 'New to poker' },
      { value: 'Rules', text: 'I know rules and hand ranking', summary: 'Knows rules and hand ranking' },
      { value: 'Basic', text: 'I know basic strategy', summary: 'Knows basic strategy' },
    ],
  },
  focus: {
    topic: 'focus',
    step: 'skill-detail',
    text: 'What is your current focus?',
    options: [
      { value: 'Preflop', text: 'Improve preflop play', summary: 'Preflop' },
      { value: 'Postflop', text: 'Improve postflop play', summary: 'Postflop' },
      { value: 'Math', text: 'Improve poker math', summary: 'Poker Math' },
    ],
  },
  practice: {
    topic: 'practice',
    step: 'practice',
    text: 'What is your daily practicing goal?',
    options: [
      { value: 'Serious', text: '30 min / day', side: 'Serious', summary: '30 minutes / day' },
      { value: 'Regular', text: '15 min / day', side: 'Regular', summary: '15 minutes / day' },
      { value: 'Casual', text: '5 min / day', side: 'Casual', summary: '5 minutes / day' },
    ],
  },
} as const satisfies Readonly<Record<OnboardingTopic, Question>>

export const GAME_TYPE_TEXTS: Readonly<Record<OnboardingGameType, { text: string; summary: string }>> = {
  cash: { text: 'Cash games', summary: 'Cash games' },
  tournaments: { text: 'Tournaments', summary: 'Tournaments' },
  unknown: { text: "I don't know yet", summary: "Don't know yet" },
}

/** The question after the level: beginners say what they know, everybody else what they want to improve. */
export const detailTopic = ({ level }: OnboardingState) => (level === 'Beginner' ? 'knowledge' : 'focus')

const answerTo = (state: OnboardingState, topic: OnboardingTopic): string[] =>
  (QUESTIONS[topic].options as Question['options'])
    .filter(({ value }) => value === state[topic])
    .map(({ text, summary }) => summary ?? text)

/** The answers in a few words, each behind what it answers. */
export function summaryOf(state: OnboardingState): { lead: string; values: string[] }[] {
  const detail = detailTopic(state)
  return [
    {
      lead: 'You want to learn',
      values: GAME_TYPES.filter(type => state.gameTypes[type]).map(type => GAME_TYPE_TEXTS[type].summary),
    },
    { lead: 'You mostly play', values: answerTo(state, 'where') },
    { lead: 'You want to practice', values: answerTo(state, 'practice') },
    { lead: 'You are', values: answerTo(state, 'level') },
    {
      lead: detail === 'knowledge' ? 'Your knowledge level is' : 'Your main focus is',
      values: answerTo(state, detail),
    },
    { lead: 'You goal is to', values: answerTo(state, 'goal') },
  ]
}
