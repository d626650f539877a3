import { Injectable } from '@angular/core'
import { deviceStorage } from '../platform/device-storage'

/** Gives every installation a lasting identity and its first settings, and tells once that a launch is the first. */
@Injectable({ providedIn: 'root' })
export class DeviceIdService {
  private createdThisSession = false
  private creationSignalPending = false
  private cachedDeviceId: string | undefined

  ensureDeviceIdentity(): { deviceId: string; createdThisSession: boolean } {
    const now = new Date()
    let deviceId = deviceStorage.get('deviceId')
    if (!deviceId) {
      deviceId = String(now.getTime())
      deviceStorage.set('deviceId', deviceId)
      if (!deviceStorage.get('volume')) deviceStorage.set('volume', '10')
      this.createdThisSession = this.creationSignalPending = true
    }
    if (!deviceStorage.get('startDate')) deviceStorage.set('startDate', now.toUTCString())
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
