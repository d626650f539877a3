import { numberSetting } from '../platform/setting'

/** Of all games on this device. */
export const oldHiScore = numberSetting('oldHiScore')
export const gamesPlayed = numberSetting('gamesPlayed')
