import { yesOrNo } from '../platform/setting'
import type { AnalyticsService } from '../services/analytics.service'
import { startDateSetting } from '../services/device-id.service'
import { gamesPlayed, oldHiScore } from '../services/device-scores'

const DAY = 24 * 3600_000

/** Days on which it counts whether a player is still there. After a month, a late return counts too. */
const MILESTONES = [
  { day: 1, sent: yesOrNo('day1Sent'), late: false },
  { day: 30, sent: yesOrNo('day30Sent'), late: true },
]

/** In whole days, halves upwards. Nothing when the device doesn't know when it began. */
export function daysSinceStart(): number | undefined {
  const startDate = startDateSetting.read()
  return startDate && Math.round((Date.now() - startDate.getTime()) / DAY)
}

/** Tells once for each milestone that the player has come back. */
export function trackRetention(analytics: Pick<AnalyticsService, 'logEvent'>): void {
  const days = daysSinceStart()
  if (days === undefined) return
  for (const { day, sent, late } of MILESTONES) {
    const isDue = late ? days >= day : days === day
    if (!isDue || sent.read()) continue
    analytics.logEvent('user_retention_milestone', {
      milestone_day: day,
      days_since_start: days,
      milestone_window: days === day ? 'exact' : 'late_return',
      high_score: oldHiScore.read() ?? null,
      games_played: gamesPlayed.read() ?? null,
    })
    sent.write(true)
  }
}
