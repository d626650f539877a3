import { yesOrNo } from '../platform/setting'
import { requestStoreReview } from '../platform/store-review'

const askedToRate = yesOrNo('askedToRate')
/** The card of the ended game comes first. */
const DELAY = 2000

/** Once on every device. The prompt may come when the trainer has long been left. */
export function askForReview(): void {
  setTimeout(() => {
    if (askedToRate.read()) return
    askedToRate.write(true)
    void requestStoreReview()
  }, DELAY)
}
