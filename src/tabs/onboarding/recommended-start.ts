import { signal } from '@angular/core'
import type { SimulatorTrainingMode } from '../../training/simulator-options'
import type { OnboardingFocus, OnboardingKnowledge, OnboardingState } from './answers'

export interface Start {
  readonly label: string
  readonly route: string
  /** What the simulator is to train. */
  readonly trainingMode?: SimulatorTrainingMode
}

/** Where a player should begin, and why. */
interface Recommendation {
  readonly text?: string
  readonly starts: readonly Start[]
}

const simulator = (label: string, trainingMode: SimulatorTrainingMode): Start => ({
  label,
  route: '/poker-simulator-settings',
  trainingMode,
})
const PREFLOP = simulator('Try Preflop Simulator', 'preflop')
const POSTFLOP = simulator('Try Postflop Simulator', 'postflop')
const HAND_RANKING = { label: 'Hand Ranking', route: '/handranking-trainer' }
const INTRODUCTION = { label: 'Read intro', route: '/tutorial/introduction-to-texas-holdem/' }
const ODDS = { label: 'Try Odds Trainer', route: '/odds-trainer' }

const WITH_BASICS: Recommendation = {
  text: 'For beginners that have a basic understanding of poker we recommend starting with Preflop mode in the Poker Simulator.',
  starts: [PREFLOP],
}
const FOR_BEGINNERS: Readonly<Record<OnboardingKnowledge, Recommendation>> = {
  None: {
    text: "For beginners that are new to poker we recommend starting with Hand Ranking Trainer or Introduction to Texas Hold'em.",
    starts: [HAND_RANKING, INTRODUCTION],
  },
  Rules: {
    text: 'For beginners that know the rules we recommend starting with Hand Ranking Trainer.',
    starts: [HAND_RANKING],
  },
  Basic: WITH_BASICS,
  Undefined: WITH_BASICS,
}

const FOR_OTHERS: Readonly<Record<OnboardingFocus, Recommendation>> = {
  Preflop: {
    text: 'Since your main focus is preflop we recommend starting with Preflop mode in the Poker Simulator.',
    starts: [PREFLOP],
  },
  Postflop: {
    text: 'Since your main focus is postflop we recommend starting with Postflop mode in the Poker Simulator.',
    starts: [POSTFLOP],
  },
  Math: {
    text: 'Since your main focus is poker math we recommend starting with the Odds Trainer.',
    starts: [ODDS],
  },
  Undefined: { starts: [PREFLOP] },
}

const NONE: Recommendation = { starts: [] }

export function recommend({ level, knowledge, focus }: OnboardingState): Recommendation {
  if (level === 'Undefined') return NONE
  return level === 'Beginner' ? FOR_BEGINNERS[knowledge] : FOR_OTHERS[focus]
}

/** By the answers of this start. The lobby's tour shows it. */
export const recommendation = signal(NONE)
