import { numberSetting, yesOrNo, type Setting } from '../platform/setting'
import type { AnalyticsService } from '../services/analytics.service'
import { buildTrainerSessionProperties, type Reported } from './session-events'

const handsPlayed = numberSetting('simulatorDeviceHandsPlayed')
const firstHandTold = yesOrNo('simulatorFirstHandMilestoneTracked')
const tenHandsTold = yesOrNo('simulatorActivationMilestoneTracked')

/** Counts one more hand on this device. The first one and the tenth are reported, each once. */
export function trackSimulatorDeviceHandMilestones(
  analytics: Pick<AnalyticsService, 'logEvent'>,
  reported: Reported,
): void {
  const hands = (handsPlayed.read() ?? 0) + 1
  handsPlayed.write(hands)
  const { trainer_session_id, session_mode, training_mode, game_type, player_count } =
    buildTrainerSessionProperties(reported)

  const isNew = (told: Setting<boolean>): boolean => {
    const due = !told.read()
    if (due) told.write(true)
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
  if (hands === 1 && isNew(firstHandTold)) {
    analytics.logEvent('first_hand_played', properties('first_hand_played', 1))
  }
  if (hands >= 10 && isNew(tenHandsTold)) {
    analytics.logEvent('first_10_hands_played', properties('first_10_hands_played', 10))
  }
}
