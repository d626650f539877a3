import { Injectable } from '@angular/core'
import { isNative, sessionRecorder } from '../platform/native'

/** Records sessions on phones whose project brings a recorder along. */
@Injectable({ providedIn: 'root' })
export class SessionRecordingService {
  private started = false

  async init(projectKey: string): Promise<void> {
    if (!projectKey || this.started || !isNative()) return
    try {
      await sessionRecorder.start({ projectKey })
      this.started = true
    } catch {
      // No recorder on this phone.
    }
  }
}
