import { setting } from '../platform/setting'

/** Whether the easy first hand had its turn on this device. Any text tells so. */
export const firstHandPlayed = setting('webFirstHandPlayed', false, Boolean)
