import { inject, Injectable } from '@angular/core'
import type { Properties } from '../platform/event-reports'
import { UsageAnalytics } from '../platform/usage-analytics'
import { buildProperties } from './event-properties'
import { PlayerSession } from './player-session'
import { pokerExperience } from './poker-experience'
import { ProductAnalyticsService } from './product-analytics.service'

/** The same error again within this time (in ms) is one report. */
const REPEAT = 2000

/**
 * The one door for reports of usage and errors. Nothing here waits for an answer or fails towards its caller.
 * A caller's property wins over a shared one of the same name, unless it has no value.
 */
@Injectable({ providedIn: 'root' })
export class AnalyticsService {
  private readonly usageAnalytics = inject(UsageAnalytics)
  private readonly productAnalytics = inject(ProductAnalyticsService)
  private readonly session = inject(PlayerSession)
  private lastErrorSignature = ''
  private lastErrorTimestamp = 0

  logEvent(name: string, properties: Properties = {}): void {
    const event = this.usageAnalytics.withContext({ ...this.sharedEventProperties(), ...buildProperties(properties) })
    this.productAnalytics.capture(name, event, 'usage product')
  }

  /** The launch itself. Events that were logged before it follow it. */
  startSession(properties: Properties): void {
    this.productAnalytics.startSession('app_session_started', { ...this.sharedEventProperties(), ...properties })
  }

  /** Also tells what the app itself knows of the player. */
  setUserProperties(properties: Properties = {}): void {
    const { app_version, platform } = this.productAnalytics.getSharedContext()
    const person = { app_version, platform, ...this.playerProperties(), ...properties }
    this.productAnalytics.setUserProperties(person)
  }

  setCurrentScreen(screen: string): void {
    this.usageAnalytics.setCurrentScreen(screen)
    this.productAnalytics.trackScreen(screen)
  }

  identify(distinctId: string, properties: Properties = {}): void {
    this.productAnalytics.identify(distinctId, { ...this.sharedEventProperties(), ...properties })
  }

  trackError(name: string, properties: Properties = {}, error?: Error): void {
    const report = normalizeErrorProperties(buildProperties(properties))
    const signature = [name, report['source'], report['error_message']].join('|')
    const now = Date.now()
    if (signature === this.lastErrorSignature && now - this.lastErrorTimestamp < REPEAT) return
    this.lastErrorSignature = signature
    this.lastErrorTimestamp = now

    const event = { ...this.sharedEventProperties(), ...report }
    this.productAnalytics.captureError(name, event)
    if (error) this.productAnalytics.captureException(error, { ...event, error_event: name })
  }

  reset(): void {
    this.productAnalytics.reset()
  }

  private sharedEventProperties(): Properties {
    return { ...this.productAnalytics.getSharedContext(), ...this.playerProperties() }
  }

  private playerProperties(): Properties {
    const poker_experience = pokerExperience.read()
    return { is_authenticated: this.session.player !== null, ...(poker_experience && { poker_experience }) }
  }
}

/** Callers name the same things differently; a report carries both names. */
function normalizeErrorProperties(properties: Properties): Properties {
  const first = (...keys: string[]) =>
    keys
      .map(key => properties[key])
      .filter(value => typeof value === 'string')
      .map(text => text.trim())
      .find(text => text)
  const given = (key: string, otherwise: string) =>
    properties[key] === '' ? otherwise : (properties[key] ?? otherwise)
  const message = first('error_message', 'message') ?? 'Unknown error'
  const operation = first('operation', 'operation_type')
  const name = first('error_name', 'name')
  const stack = first('error_stack', 'stack')
  return {
    ...properties,
    source: first('source', 'feature_area') ?? 'unknown',
    severity: first('severity') ?? 'error',
    error_message: message,
    message: given('message', message),
    ...(operation && { operation }),
    ...(name && { error_name: name, name: given('name', name) }),
    ...(stack && { error_stack: stack, stack: given('stack', stack) }),
  }
}
