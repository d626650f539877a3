import { yesOrNo, type Setting } from '../platform/setting'

/** Whether right answers leave the chart closed. Until the player has chosen, the trainers differ in that. */
export const showRangeOnlyOnMistakes = (fallback: boolean): Setting<boolean> =>
  yesOrNo('showRangeOnlyOnMistakes', fallback)
