import { deviceStorage } from '../platform/device-storage'
import type { AnalyticsService } from '../services/analytics.service'
import { buildTrainerSessionProperties, type Reported } from './session-events'

const HANDS_PLAYED = 'simulatorDeviceHandsPlayed'

/** Counts one more hand on this device. The first one and the tenth are reported, each once. */
export function trackSimulatorDeviceHandMilestones(
  analytics: Pick<AnalyticsService, 'logEvent'>,
  reported: Reported,
): void {
  const hands = (parseInt(deviceStorage.get(HANDS_PLAYED) ?? '', 10) || 0) + 1
  deviceStorage.set(HANDS_PLAYED, String(hands))
  const { trainer_session_id, session_mode, training_mode, game_type, player_count } =
    buildTrainerSessionProperties(reported)

  const isNew = (key: string): boolean => {
    const due = deviceStorage.get(key) !== 'yes'
    if (due) deviceStorage.set(key, 'yes')
    return due
  }
  const properties = (milestone_name: string, milestone_value: number) => ({
    feature_name: 'simulator',
    feature_category: 'trainer',
    count_scope: 'device',
    milestone_name,
    milestone_value,
    device_hand_count: hands,
    session_hand_count: reported.session.practiceHandsPlayed,
    is_activation_milestone: milestone_value === 10,
    trainer_session_id,
    session_mode,
    training_mode,
    game_type,
    player_count,
  })
  if (hands === 1 && isNew('simulatorFirstHandMilestoneTracked')) {
    analytics.logEvent('first_hand_played', properties('first_hand_played', 1))
  }
  if (hands >= 10 && isNew('simulatorActivationMilestoneTracked')) {
    analytics.logEvent('first_10_hands_played', properties('first_10_hands_played', 10))
  }
}
