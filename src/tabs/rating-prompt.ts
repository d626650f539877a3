import { deviceStorage } from '../platform/device-storage'
import { daysSinceStart } from './retention'

const KEY = 'lastRatingDate'
const DAY = 24 * 3600_000
const DAYS_BETWEEN_RATINGS = 100

/** Asks for a rating some days after the first start, and a hundred days after it was last asked for. */
export async function showRatingPrompt(daysToFirstRating: number): Promise<void> {
  const last = deviceStorage.get(KEY)
  const isDue = last
    ? Math.floor((Date.now() - Date.parse(last)) / DAY) >= DAYS_BETWEEN_RATINGS
    : (daysSinceStart() ?? 0) >= daysToFirstRating
  if (!isDue) return
  deviceStorage.set(KEY, new Date().toUTCString())
  // Only now: the lobby starts without it.
  const { requestStoreReview } = await import('../platform/store-review')
  await requestStoreReview()
}
