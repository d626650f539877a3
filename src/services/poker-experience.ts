import { deviceStorage } from '../platform/device-storage'

const EXPERIENCES = ['beginner', 'intermediate', 'advanced'] as const
export type PokerExperience = (typeof EXPERIENCES)[number]

/** What the player said of himself in the questionnaire. */
export function storedPokerExperience(): PokerExperience | undefined {
  const stored = deviceStorage.get('poker_experience')
  return EXPERIENCES.find(experience => experience === stored)
}
