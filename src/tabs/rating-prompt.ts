import { dateSetting } from '../platform/setting'
import { daysSinceStart } from './retention'

const lastRatingDate = dateSetting('lastRatingDate')
const DAY = 24 * 3600_000
const DAYS_TO_FIRST_RATING = 10
const DAYS_BETWEEN_RATINGS = 100

/**
 * Asks for a rating ten days after the first start, unless the operator has named another number, and a hundred days
 * after it was last asked for.
 */
export async function showRatingPrompt(daysNamed: string): Promise<void> {
  const last = lastRatingDate.read()
  const isDue = last
    ? Math.floor((Date.now() - last.getTime()) / DAY) >= DAYS_BETWEEN_RATINGS
    : (daysSinceStart() ?? 0) >= Number(daysNamed || DAYS_TO_FIRST_RATING)
  if (!isDue) return
  lastRatingDate.write(new Date())
  // Only now: the lobby starts without it.
  const { requestStoreReview } = await import('../platform/store-review')
  await requestStoreReview()
}
