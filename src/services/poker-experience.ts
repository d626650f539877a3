import { setting } from '../platform/setting'

const EXPERIENCES = ['beginner', 'intermediate', 'advanced'] as const
export type PokerExperience = (typeof EXPERIENCES)[number]

/** What the player said of himself in the questionnaire. */
export const pokerExperience = setting<PokerExperience | undefined>('poker_experience', undefined, text =>
  EXPERIENCES.find(experience => experience === text),
)
