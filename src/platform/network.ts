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

/** In ms. A dead line comes back to life, and a server too, without a word of the device. */
const NEXT_CHANCE = 15_000

/**
 * Calls back once, when something that has failed is worth another try. For a field of a screen: the next call takes
 * the place of the one before, and `drop` ends it.
 */
export class NextChance {
  private end?: () => void

  wait(retry: () => void): void {
    this.drop()
    const go = () => {
      this.drop()
      retry()
    }
    const timer = setTimeout(go, NEXT_CHANCE)
    const stop = onConnected(go)
    this.end = () => {
      clearTimeout(timer)
      stop()
    }
  }

  drop(): void {
    this.end?.()
    this.end = undefined
  }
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
