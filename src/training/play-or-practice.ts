import { setting } from '../platform/setting'
import type { GameMode } from './trainer'

const MODES: readonly GameMode[] = ['play', 'practice']

/** The account's standing choice. Undefined when the player wants to be asked, or never said. */
export const playOrPractice = setting<GameMode | undefined>('playOrPractice', undefined, text =>
  MODES.find(mode => mode === text),
)
