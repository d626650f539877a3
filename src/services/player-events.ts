/*
 * Reports who is playing, and each sign-in and sign-out, to two analytics services. `start` tells
 * the player known at that moment and then listens to PlayerSession, whose changes are sorted out
 * by `handleAuthStateChanged`. Call `start` once: each call adds a further listener, and none is
 * ever removed.
 */
import { inject, Injectable } from '@angular/core'
import { ACCOUNTS } from '../platform/accounts'
import { EventReports } from '../platform/event-reports'
import { UsageAnalytics } from '../platform/usage-analytics'
import { AnalyticsService } from './analytics.service'
import { DeviceIdService } from './device-id.service'
import { PlayerSession, type Player } from './player-session'
import { pokerExperience } from './poker-experience'

/** Accounts have an e-mail address and a password; there is no other way in. */
const METHOD = 'password'

/** Tells the analytics who plays. The device is the identity; the account's data are properties of it. */
@Injectable({ providedIn: 'root' })
export class PlayerEvents {
  private readonly accounts = inject(ACCOUNTS)
  private readonly session = inject(PlayerSession)
  private readonly reports = inject(EventReports)
  private readonly usageAnalytics = inject(UsageAnalytics)
  private readonly analytics = inject(AnalyticsService)
  private readonly deviceIdService = inject(DeviceIdService)

  start(): void {
    const { player } = this.session
    this.identify(player)
    if (player) this.trackChange('session_restored', player)
    this.session.onChange((now, before) => this.handleAuthStateChanged(now, before))
  }

  /** The account and all that mentions it are gone. Reports that still wait here would outlive it. */
  accountDeleted({ uid, email }: Player, deletion_source: string): void {
    this.usageAnalytics.setUserId(undefined)
    this.reports.forget(uid, email)
    this.analytics.logEvent('account_deleted', { deletion_source })
  }

  /**
   * Judges a change by its two ends. Null to Ann gives 'logged_in' and 'login'; Ann straight to
   * Ben gives 'login' alone; Ann to null gives 'logged_out' and then the identity of a guest.
   */
  private handleAuthStateChanged(now: Player | null, before: Player | null): void {
    if (!now) {
      this.analytics.reset()
      this.trackChange('logged_out', null)
    }
    // Comes after the reset, so the device id is given again for the guest who plays on.
    this.identify(now)
    if (!now) return
    if (!before) this.trackChange('logged_in', now)
    // Told only when the new player's uid is that of the account just created. 'login' follows in
    // either case, so a sign-up gives both.
    if (this.accounts.created === now.uid) this.usageAnalytics.logEvent('sign_up', { method: METHOD })
    this.usageAnalytics.logEvent('login', { method: METHOD })
  }

  /**
   * A guest's fields are sent as null and not left out, so they replace what was told of the
   * player before.
   */
  private identify(player: Player | null): void {
    this.usageAnalytics.setUserId(player?.uid)
    this.analytics.identify(this.deviceIdService.getDeviceId(), {
      uid: player?.uid ?? null,
      email: player?.email ?? null,
      display_name: player?.displayName ?? null,
      is_authenticated: player !== null,
      poker_experience: pokerExperience.read() ?? null,
    })
  }

  /**
   * Spreading null adds nothing, so a guest's event has neither `has_display_name` nor
   * `auth_provider`.
   */
  private trackChange(transition: string, player: Player | null): void {
    this.analytics.logEvent('account_authentication_state_changed', {
      transition,
      authentication_state: player ? 'authenticated' : 'anonymous',
      ...(player && { has_display_name: player.displayName !== '', auth_provider: METHOD }),
    })
  }
}
