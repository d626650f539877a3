import { inject, Injectable } from '@angular/core'
import type { Properties } from '../platform/event-reports'
import { messageOf } from '../platform/text-of'
import { AnalyticsService } from './analytics.service'
import { createEventId, toSnakeCase } from './event-properties'

/** What all events of one sign-up have in common. It is kept with a user document that waits to be written. */
export interface SignupContext {
  readonly accountFlowId: string
  readonly entryPoint: string
  readonly signupVariant: string
  readonly newsletterOptIn: boolean
}

export const createSignupContext = (newsletterOptIn = false): SignupContext => ({
  accountFlowId: createEventId('account_signup'),
  entryPoint: 'account_signup',
  signupVariant: 'standard',
  newsletterOptIn,
})

/** An error as events name it. */
export function failureReason(error: unknown): string {
  return toSnakeCase(messageOf(error)) ?? 'unknown'
}

/** Each attempt to write the user document, and how the one after it is made. */
type Attempt = 'initial' | 'immediate_retry' | 'background_retry'
type Recovery = 'none' | 'immediate_retry' | 'background_retry' | 'manual_review'

/** Tells how sign-ups go. */
@Injectable({ providedIn: 'root' })
export class SignupEvents {
  private readonly analytics = inject(AnalyticsService)

  started(context: SignupContext): void {
    this.analytics.logEvent('account_signup_started', propertiesOf(context))
  }

  userCreated(context: SignupContext): void {
    this.analytics.logEvent('account_user_created', { ...propertiesOf(context), auth_provider: 'email_password' })
  }

  profilePersisted(context: SignupContext, attempt: Attempt, attempts: number): void {
    const properties = { retry_phase: attempt, profile_write_attempt_count: attempts }
    this.analytics.logEvent('account_profile_persisted', { ...propertiesOf(context), ...properties })
  }

  failed(
    context: SignupContext,
    step: string,
    reason: string,
    recovery: Recovery = 'none',
    more: Properties = {},
  ): void {
    const properties = { failure_step: step, failure_reason: reason, recovery_strategy: recovery, ...more }
    this.analytics.logEvent('account_signup_failed', { ...propertiesOf(context), ...properties })
  }

  profileFailed(context: SignupContext, attempt: Attempt, attempts: number, error: unknown, recovery: Recovery): void {
    const more = { retry_phase: attempt, profile_write_attempt_count: attempts }
    this.failed(context, 'profile_persist', failureReason(error), recovery, more)
  }

  completed(context: SignupContext, persisted: boolean, attempts: number): void {
    this.analytics.logEvent('account_signup_completed', {
      ...propertiesOf(context),
      completion_state: persisted ? 'profile_persisted' : 'profile_pending',
      profile_persisted: persisted,
      profile_write_attempt_count: attempts,
    })
  }
}

const propertiesOf = (context: SignupContext): Properties => ({
  account_flow_id: context.accountFlowId,
  entry_point: context.entryPoint,
  signup_variant: context.signupVariant,
  newsletter_opt_in: context.newsletterOptIn,
})
