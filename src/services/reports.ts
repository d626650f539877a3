/*
 * Puts log messages and write errors into the database, each in a commit of its own and stamped
 * with the device, the app version and the time. A failed write is reported twice: first to
 * analytics, then through `addWriteError` to the `writeErrors` collection. The caller doesn't wait
 * for the second, and if that fails too, it ends as a warning in the console.
 */
import { inject, Injectable } from '@angular/core'
import { appInfo } from '../platform/app-info'
import { DOCUMENTS, type Fields } from '../platform/documents'
import type { Properties } from '../platform/event-reports'
import { textOf } from '../platform/text-of'
import { AnalyticsService } from './analytics.service'
import { deviceIdSetting, platformSetting } from './device-id.service'
import { PlayerSession } from './player-session'

const LONGEST_ERROR = 4000

/** Any error as text, short enough to be stored. */
export function serializeError(error: unknown, longest = LONGEST_ERROR): string {
  // The fields of an `Error` are picked by hand because `message` and `stack` aren't enumerable,
  // so plain JSON would lose them.
  const told =
    error instanceof Error
      ? { name: error.name, message: error.message, stack: error.stack?.slice(0, longest) ?? null }
      : error
  return textOf(told).slice(0, longest)
}

/** Records for the operator, who alone can read them. */
@Injectable({ providedIn: 'root' })
export class Reports {
  private readonly documents = inject(DOCUMENTS)
  private readonly analytics = inject(AnalyticsService)
  private readonly session = inject(PlayerSession)

  addLogMessage(type: string, message: string): Promise<void> {
    return this.add('logInfo', { ...device(), type, message, timestamp: new Date() })
  }

  /** Something could not be stored. Reporting it never fails. */
  trackWriteFailure(operation: string, error: unknown, more: Properties = {}): void {
    const report = {
      source: 'storage_service',
      feature_area: 'storage',
      operation,
      error_message: serializeError(error),
      ...more,
    }
    this.analytics.trackError('write_failed', report)
    this.addWriteError(`Write failed: ${operation}`, report).catch(failure =>
      console.warn('[StorageService] Failed to persist write error after write failure', failure),
    )
  }

  addWriteError(writeError: string, more: Properties): Promise<void> {
    const { displayName: userName = '', email = '' } = this.session.player ?? {}
    // `more` is spread last, so a field of the same name in it replaces the player's, the device's
    // or the time.
    return this.add('writeErrors', { writeError, userName, email, ...device(), timestamp: new Date(), ...more })
  }

  private async add(collection: string, data: Fields): Promise<void> {
    await this.documents.commit([{ kind: 'set', collection, data }])
  }
}

/**
 * A function, so that the settings are read anew for each record.
 */
const device = () => ({
  deviceId: deviceIdSetting.read(),
  platform: platformSetting.read(),
  version: appInfo.version,
})
