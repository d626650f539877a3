import { Injectable } from '@angular/core'
import { dateSetting, textSetting } from '../platform/setting'
import { LOUDEST, volumeSetting } from '../platform/sounds'

export const deviceIdSetting = textSetting('deviceId')
/** The first start of the app on this device. */
export const startDateSetting = dateSetting('startDate')
/** What the app last ran as here: "ios", "android" or "web". */
export const platformSetting = textSetting('platform')

/** Gives every installation a lasting identity and its first settings, and tells once that a launch is the first. */
@Injectable({ providedIn: 'root' })
export class DeviceIdService {
  private createdThisSession = false
  private creationSignalPending = false
  private cachedDeviceId: string | undefined

  ensureDeviceIdentity(): { deviceId: string; createdThisSession: boolean } {
    const now = new Date()
    let deviceId = deviceIdSetting.read()
    if (!deviceId) {
      deviceId = String(now.getTime())
      deviceIdSetting.write(deviceId)
      if (volumeSetting.read() === undefined) volumeSetting.write(LOUDEST)
      this.createdThisSession = this.creationSignalPending = true
    }
    if (!startDateSetting.read()) startDateSetting.write(now)
    this.cachedDeviceId = deviceId
    return { deviceId, createdThisSession: this.createdThisSession }
  }

  getDeviceId(): string {
    return this.cachedDeviceId ?? this.ensureDeviceIdentity().deviceId
  }

  didCreateDeviceIdentityThisSession(): boolean {
    return this.createdThisSession
  }

  /** True for one call only, in the launch that created the identity. */
  consumeDeviceIdentityCreatedThisSession(): boolean {
    const pending = this.creationSignalPending
    this.creationSignalPending = false
    return pending
  }
}
