import { Network } from '@capacitor/network'
import { isNative } from './native'

/** Whether the device has a network. In Android's web view only the plug-in can tell. */
export async function isConnected(): Promise<boolean> {
  return isNative() ? (await Network.getStatus()).connected : navigator.onLine
}
