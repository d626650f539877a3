import { jsonSetting } from '../../platform/setting'
import { pokerExperience, pokerKnowledge, type PokerExperience } from '../../services/poker-experience'

/** "Undefined" is a question without an answer. */
type Answer<T extends string> = T | 'Undefined'

type OnboardingWhere = Answer<'Online' | 'Live' | 'Nowhere'>
type OnboardingGoal = Answer<'Pro' | 'WinBig' | 'Fun'>
type OnboardingLevel = Answer<'Beginner' | 'Intermediate' | 'Advanced'>
/** Beginners are asked for it. */
export type OnboardingKnowledge = Answer<'None' | 'Rules' | 'Basic'>
/** Everybody else is asked for it. */
export type OnboardingFocus = Answer<'Preflop' | 'Postflop' | 'Math'>
type OnboardingPractice = Answer<'Casual' | 'Regular' | 'Serious'>

export const GAME_TYPES = ['cash', 'tournaments', 'unknown'] as const
export type OnboardingGameType = (typeof GAME_TYPES)[number]

/** What the player said of himself. */
export interface OnboardingState {
  readonly gameTypes: Readonly<Record<OnboardingGameType, boolean>>
  readonly where: OnboardingWhere
  readonly goal: OnboardingGoal
  readonly level: OnboardingLevel
  readonly knowledge: OnboardingKnowledge
  readonly focus: OnboardingFocus
  readonly practice: OnboardingPractice
}

export const createEmptyOnboardingState = (): OnboardingState => ({
  gameTypes: { cash: false, tournaments: false, unknown: false },
  where: 'Undefined',
  goal: 'Undefined',
  level: 'Undefined',
  knowledge: 'Undefined',
  focus: 'Undefined',
  practice: 'Undefined',
})

export const selectedGameTypes = ({ gameTypes }: OnboardingState): OnboardingGameType[] =>
  GAME_TYPES.filter(type => gameTypes[type])

const introData = jsonSetting<object>('introData', {}, value => value as object)

/** Answers how experienced the player is, if he said so. */
export function storeAnswers(state: OnboardingState): PokerExperience | undefined {
  const { gameTypes, goal, level, knowledge, practice } = state
  const answers = { introGameTypes: gameTypes, introGoal: goal, introLevel: level, introPractice: practice }
  introData.write(answers)
  pokerKnowledge.write(knowledge)
  if (level === 'Undefined') return undefined
  const experience = level.toLowerCase() as PokerExperience
  pokerExperience.write(experience)
  return experience
}
