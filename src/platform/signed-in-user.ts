import type { Account } from './accounts'
import { deviceStorage } from './device-storage'

/** The account as this device remembers it. Null for a guest. */
export function signedInUser(): Account | null {
  try {
    return JSON.parse(deviceStorage.get('user') ?? 'null')
  } catch {
    return null
  }
}
