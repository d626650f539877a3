import { Injectable } from '@angular/core'
import type { Properties } from '../platform/event-reports'
import { EventService } from './event.service'

/** A player's way from the first launch on: account, sign-in, return, first hands. */
@Injectable({ providedIn: 'root' })
export class LifecycleAnalyticsService extends EventService {
  readonly createAccountFlowId = this.createId

  trackAccountSignupStarted(properties: Properties): void {
    this.log('account_signup_started', properties)
  }

  trackAccountUserCreated(properties: Properties): void {
    this.log('account_user_created', properties)
  }

  trackAccountProfilePersisted(properties: Properties): void {
    this.log('account_profile_persisted', properties)
  }

  trackAccountSignupCompleted(properties: Properties): void {
    this.log('account_signup_completed', properties)
  }

  trackAccountSignupFailed(properties: Properties): void {
    this.log('account_signup_failed', properties)
  }

  trackAuthenticationStateChanged(properties: Properties): void {
    this.log('account_authentication_state_changed', properties)
  }

  trackRetentionMilestone(properties: Properties): void {
    this.log('user_retention_milestone', properties)
  }

  trackFirstHandPlayed(properties: Properties): void {
    this.log('first_hand_played', properties)
  }

  trackFirst10HandsPlayed(properties: Properties): void {
    this.log('first_10_hands_played', properties)
  }

  trackAccountDeleted(properties: Properties): void {
    this.log('account_deleted', properties)
  }

  trackAccountDeleteFailed(properties: Properties): void {
    this.log('account_delete_failed', properties)
  }
}
