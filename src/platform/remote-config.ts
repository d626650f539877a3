import { Injectable } from '@angular/core'
import { environment } from './environment'

/** Switches and texts that the operator changes while the app is out. */
@Injectable({ providedIn: 'root' })
export class RemoteConfig {
  private values: Readonly<Record<string, unknown>> = {}

  async fetchAndActivate(): Promise<void> {
    const answer = await fetch(`${environment.server}/api/configuration`)
    if (!answer.ok) throw new Error(`No configuration: ${answer.status}`)
    this.values = await answer.json()
  }

  /** Whether the operator has said anything about it, and be it that there is nothing. */
  has(key: string): boolean {
    return key in this.values
  }

  getBoolean(key: string): boolean {
    return this.values[key] === true
  }

  /** The text, or a number as text. Empty when there is none. */
  getString(key: string): string {
    return String(this.values[key] ?? '')
  }
}
