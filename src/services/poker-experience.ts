import { choice, setting } from '../platform/setting'

const EXPERIENCES = ['beginner', 'intermediate', 'advanced'] as const
export type PokerExperience = (typeof EXPERIENCES)[number]

/** What the player said of himself in the questionnaire. */
export const pokerExperience = setting<PokerExperience | undefined>('poker_experience', undefined, text =>
  EXPERIENCES.find(experience => experience === text),
)

/** What a beginner said that he knows of poker: nothing, its rules, or basic strategy too. */
export const pokerKnowledge = choice('poker_knowledge', ['None', 'Rules', 'Basic', 'Undefined'], 'Undefined')
