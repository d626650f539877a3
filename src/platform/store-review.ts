import { InAppReview } from '@capacitor-community/in-app-review'
import { isNative } from './native'

/** Asks the phone's store for its own prompt. Whether anything shows is up to the store; a browser has none. */
export async function requestStoreReview(): Promise<void> {
  if (isNative()) await InAppReview.requestReview()
}
