import { inject, Injectable } from '@angular/core'
import { appInfo } from '../platform/app-info'
import { environment } from '../platform/environment'
import { EventReports, type Counted, type Properties } from '../platform/event-reports'
import { platformName } from '../platform/native'
import { textSetting } from '../platform/setting'
import { cleanProperties, describeError } from './clean-properties'
import { DeviceIdService, platformSetting } from './device-id.service'

const currentScreen = textSetting('currentScreen')
const appSessionId = textSetting('analyticsAppSessionId')

/** An absence after which the player starts a new session. */
const SESSION_BREAK = 5 * 60_000

/** Tells how the app is used by one player on one device: events, screens, errors, and who it is. */
@Injectable({ providedIn: 'root' })
export class ProductAnalyticsService {
  private readonly reports = inject(EventReports)
  private readonly deviceIdService = inject(DeviceIdService)
  /** What is known of the player, sent with every report. */
  private person: Properties = {}
  private appSessionId = ''
  private leftAt: number | undefined
  /** Events from before the session's first one, which they follow. Errors don't wait. */
  private early: (() => void)[] | undefined = []

  constructor() {
    this.refreshAppSessionId()
  }

  /** The first event of a session, and the device's identity. What was reported during the start goes out after it. */
  startSession(name: string, properties: Properties): void {
    this.send(name, this.withContext(properties))
    const early = this.early ?? []
    this.early = undefined
    this.identify(this.deviceIdService.getDeviceId(), { is_authenticated: false })
    early.forEach(report => report())
    this.flush()
  }

  capture(name: string, properties: Properties = {}, counted: Counted = 'product'): void {
    const report = this.withContext(properties)
    if (this.early) this.early.push(() => this.send(name, report, counted))
    else this.send(name, report, counted)
  }

  captureError(name: string, properties: Properties): void {
    this.send(name, this.withContext(properties))
  }

  captureException(error: Error, properties: Properties): void {
    this.captureError('$exception', { ...properties, exception: describeError(error) })
  }

  identify(distinctId: string, properties: Properties = {}): void {
    if (distinctId) this.capture('$identify', { distinct_id: distinctId, $set: this.withContext(properties) })
  }

  setUserProperties(properties: Properties): void {
    const known = cleanProperties(properties)
    this.person = { ...this.person, ...known }
    if (Object.keys(known).length) this.capture('$set', { $set: known }, 'usage product')
  }

  trackScreen(screen: string): void {
    currentScreen.write(screen)
    this.capture('screen_viewed', { screen_name: screen })
  }

  flush(): void {
    this.reports.send()
  }

  handleAppStateChange(isActive: boolean): void {
    const away = this.leftAt === undefined ? 0 : Date.now() - this.leftAt
    this.leftAt = isActive ? undefined : Date.now()
    if (isActive && away >= SESSION_BREAK) this.refreshAppSessionId()
  }

  /** After a sign-out nothing known of the player is sent any more. */
  reset(): void {
    this.person = {}
    this.refreshAppSessionId()
  }

  getSharedContext(): Properties {
    const screen = currentScreen.read()
    return {
      app_version: appInfo.version,
      platform: platformSetting.read() || platformName(),
      app_session_id: this.appSessionId,
      ...(screen && { current_screen: screen }),
    }
  }

  private withContext(properties: Properties): Properties {
    const deviceId = this.deviceIdService.getDeviceId()
    return { ...this.person, ...this.getSharedContext(), device_id: deviceId, ...properties }
  }

  private send(name: string, properties: Properties, counted: Counted = 'product'): void {
    if (environment.productAnalytics) this.reports.add(counted, name, properties)
    else if (counted === 'usage product') this.reports.add('usage', name, properties)
  }

  private refreshAppSessionId(): void {
    this.appSessionId = `${Date.now()}-${Math.random().toString(36).slice(2, 10)}`
    appSessionId.write(this.appSessionId)
  }
}
