import { Network } from '@capacitor/network'
import { isNative } from './native'

/** Whether the device has a network. In Android's web view only the plug-in can tell. */
export async function isConnected(): Promise<boolean> {
  return isNative() ? (await Network.getStatus()).connected : navigator.onLine
}

/** Calls back whenever the network has come back, until the function that it returns is called. */
export function onConnected(listener: () => void): () => void {
  if (isNative()) {
    const handle = Network.addListener('networkStatusChange', ({ connected }) => connected && listener())
    return () => void handle.then(handle => handle.remove())
  }
  globalThis.addEventListener?.('online', listener)
  return () => globalThis.removeEventListener?.('online', listener)
}

/** What some browsers tell of their line. */
interface Line {
  saveData: boolean
  effectiveType: 'slow-2g' | '2g' | '3g' | '4g'
}

const line = () => (navigator as { connection?: Line }).connection

/** Whether the player has asked his browser to load as little as possible. */
export const savesData = (): boolean => line()?.saveData === true

export const isLineSlow = (): boolean => (line()?.effectiveType ?? '4g') !== '4g'
