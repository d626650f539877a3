import { setting } from '../platform/setting'
import type { GameMode } from './trainer'

export const modeOptions: readonly GameMode[] = ['practice', 'play']

/** The account's standing choice. Undefined when the player wants to be asked, or never said. */
export const playOrPractice = setting<GameMode | undefined>(
  'playOrPractice',
  undefined,
  text => modeOptions.find(mode => mode === text),
  mode => mode ?? 'ask',
)
