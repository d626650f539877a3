import { inject, Injectable, type ErrorHandler } from '@angular/core'
import { isMediaPlaybackError } from '../platform/sounds'
import { AnalyticsService } from '../services/analytics.service'
import { describeUncaught, isLostDatabaseConnection, isOpaqueScriptError, toError } from './uncaught'

const IGNORED_MESSAGES = [
  'resizeobserver loop limit exceeded',
  'resizeobserver loop completed with undelivered notifications',
  'non-error promise rejection captured',
  'network request failed',
  'failed to fetch',
  'the internet connection appears to be offline',
]

/** The last stop of every error that the app's own code lets through. */
@Injectable({ providedIn: 'root' })
export class GlobalErrorHandler implements ErrorHandler {
  private readonly analytics = inject(AnalyticsService)

  handleError(error: unknown): void {
    const value = unwrapError(error)
    const uncaught = describeUncaught(value, 'Unknown Angular error')
    if (shouldIgnore(uncaught.message)) return
    const report = { source: 'angular.error_handler', ...uncaught, route: location.pathname }
    this.analytics.trackError('javascript_angular_error', report, toError(value, uncaught))
    console.error(error)
  }
}

/** The framework wraps errors around errors, and around what a promise was rejected with. */
function unwrapError(value: unknown): unknown {
  const wrapper = value as { ngOriginalError?: unknown; rejection?: unknown } | null | undefined
  const inner = wrapper?.ngOriginalError || wrapper?.rejection
  return inner ? unwrapError(inner) : value
}

function shouldIgnore(message: string): boolean {
  const text = message.toLowerCase()
  return (
    isMediaPlaybackError(message) ||
    isOpaqueScriptError(message) ||
    isLostDatabaseConnection(message) ||
    IGNORED_MESSAGES.some(part => text.includes(part))
  )
}
