import { deviceStorage } from '../platform/device-storage'
import type { AnalyticsService } from '../services/analytics.service'

const DAY = 24 * 3600_000

/** Days on which it counts whether a player is still there. After a month, a late return counts too. */
const MILESTONES = [
  { day: 1, sentKey: 'day1Sent', late: false },
  { day: 30, sentKey: 'day30Sent', late: true },
]

/** In whole days, halves upwards. Nothing when the device doesn't know when it began. */
export function daysSinceStart(): number | undefined {
  const startDate = deviceStorage.get('startDate')
  return startDate ? Math.round((Date.now() - Date.parse(startDate)) / DAY) : undefined
}

/** Tells once for each milestone that the player has come back. */
export function trackRetention(analytics: Pick<AnalyticsService, 'logEvent'>): void {
  const days = daysSinceStart()
  if (days === undefined) return
  for (const { day, sentKey, late } of MILESTONES) {
    const isDue = late ? days >= day : days === day
    if (!isDue || deviceStorage.get(sentKey) === 'yes') continue
    analytics.logEvent('user_retention_milestone', {
      milestone_day: day,
      days_since_start: days,
      milestone_window: days === day ? 'exact' : 'late_return',
      high_score: storedNumber('oldHiScore'),
      games_played: storedNumber('gamesPlayed'),
    })
    deviceStorage.set(sentKey, 'yes')
  }
}

function storedNumber(key: string): number | null {
  const number = parseInt(deviceStorage.get(key) ?? '', 10)
  return Number.isNaN(number) ? null : number
}
