import { computed, signal } from '@angular/core'
import type { Properties } from '../../platform/event-reports'
import type { PlatformName } from '../../platform/native'
import {
  createEmptyOnboardingState,
  selectedGameTypes,
  storeAnswers,
  type OnboardingGameType,
  type OnboardingState,
} from './answers'
import { detailTopic, ONBOARDING_STEPS, QUESTIONS, type OnboardingStepId, type OnboardingTopic } from './steps'

const ONBOARDING_FLOW_VERSION = '2026-04-onboarding-v1'

interface Surroundings {
  logEvent(name: string, properties: Properties): void
  /** Brings the next slide. */
  nextSlide(): void
  setUserProperties(properties: Properties): void
  completed(state: OnboardingState): void
}

/** A choice that rules out an earlier answer to a question that is no longer asked. */
const CLEARS: Partial<Record<string, Partial<OnboardingState>>> = {
  Beginner: { focus: 'Undefined' },
  Intermediate: { knowledge: 'Undefined' },
  Advanced: { knowledge: 'Undefined' },
}

/** The questions of the first start, in the order of the platform's slides, and what the player answers. */
export class Questionnaire {
  readonly steps: readonly OnboardingStepId[]
  readonly state = signal(createEmptyOnboardingState())
  /** The slide that shows. */
  readonly activeIndex = signal(0)
  readonly detailQuestion = computed(() => QUESTIONS[detailTopic(this.state())])

  private readonly sessionId = `onb_${Date.now()}_${Math.random().toString(36).slice(2, 10)}`
  private readonly startedAt = Date.now()
  private readonly completedSteps = new Set<OnboardingStepId>()

  constructor(
    private readonly platform: PlatformName,
    private readonly surroundings: Surroundings,
  ) {
    this.steps = ONBOARDING_STEPS[platform]
    this.log('onboarding_started')
  }

  toggleGameType(type: OnboardingGameType, chosen: boolean): void {
    this.state.update(state => ({ ...state, gameTypes: { ...state.gameTypes, [type]: chosen } }))
  }

  selectCard(topic: OnboardingTopic, value: string): void {
    this.state.update(state => ({ ...state, ...(topic === 'level' && CLEARS[value]), [topic]: value }))
    const { step } = QUESTIONS[topic]
    this.trackStepCompleted(step, { selection: value, ...(step === 'skill-detail' && { detail_branch: topic }) })
    if (step === this.steps[this.steps.length - 1]) this.complete('questions')
    else this.surroundings.nextSlide()
  }

  completeStepAndContinue(step: OnboardingStepId): void {
    this.trackPassed(step)
    this.surroundings.nextSlide()
  }

  completeSummaryAndFinish(): void {
    this.trackStepCompleted('summary')
    this.complete('questions')
  }

  requestSkipIntro(): void {
    this.complete('skip')
  }

  /** The player may also swipe. What games he wants to learn is then answered all the same. */
  onSlideChange(index: number): void {
    const left = this.steps[this.activeIndex()]
    this.activeIndex.set(index)
    if (left === 'game-type') this.trackPassed(left)
  }

  private trackPassed(step: OnboardingStepId): void {
    const selected_game_types = selectedGameTypes(this.state())
    const isGameType = step === 'game-type'
    this.trackStepCompleted(
      step,
      isGameType ? { selected_game_types, selection_count: selected_game_types.length } : {},
    )
  }

  /** Each step is told once, with its first answer. */
  private trackStepCompleted(step: OnboardingStepId, more: Properties = {}): void {
    if (this.completedSteps.has(step)) return
    this.completedSteps.add(step)
    this.log('onboarding_step_completed', {
      step_id: step,
      step_index: this.steps.indexOf(step) + 1,
      total_steps: this.steps.length,
      ...more,
    })
  }

  private complete(completionMethod: 'questions' | 'skip'): void {
    const state = this.state()
    const lastStepId = this.steps[this.activeIndex()]
    const poker_experience = storeAnswers(state)
    if (poker_experience) this.surroundings.setUserProperties({ poker_experience })
    if (completionMethod !== 'skip') this.trackCompleted(state, lastStepId)
    this.surroundings.completed(state)
  }

  private trackCompleted(state: OnboardingState, lastStepId: OnboardingStepId): void {
    const { level, knowledge, focus, where, goal, practice } = state
    const game_types = selectedGameTypes(state)
    this.log('onboarding_completed', {
      completion_method: 'questions',
      duration_seconds: Math.round((Date.now() - this.startedAt) / 1000),
      last_step_id: lastStepId,
      level,
      knowledge,
      focus,
      detail_branch: detailTopic(state),
      game_types,
      game_type_count: game_types.length,
      where,
      goal,
      practice,
      has_recommendation_data: level !== 'Undefined',
    })
  }

  private log(name: string, more: Properties = {}): void {
    this.surroundings.logEvent(name, {
      onboarding_session_id: this.sessionId,
      platform: this.platform,
      flow_version: ONBOARDING_FLOW_VERSION,
      ...more,
    })
  }
}
