import { deviceStorage } from '../platform/device-storage'
import { requestStoreReview } from '../platform/store-review'

const KEY = 'askedToRate'
/** The card of the ended game comes first. */
const DELAY = 2000

/** Once on every device. The prompt may come when the trainer has long been left. */
export function askForReview(): void {
  setTimeout(() => {
    if (deviceStorage.get(KEY) !== null) return
    deviceStorage.set(KEY, 'yes')
    void requestStoreReview()
  }, DELAY)
}
