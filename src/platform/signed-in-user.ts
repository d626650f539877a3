import { deviceStorage } from './device-storage'

/** The account as this device remembers it. */
export interface SignedInUser {
  uid: string
  displayName: string
  email: string
}

/** Null for a guest. */
export function signedInUser(): SignedInUser | null {
  try {
    return JSON.parse(deviceStorage.get('user') ?? 'null')
  } catch {
    return null
  }
}
