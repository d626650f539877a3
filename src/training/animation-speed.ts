import { deviceStorage } from '../platform/device-storage'
import { setting } from '../platform/setting'

const STEPS = [3000, 1400, 1100, 600, 450, 300, 200, 0]

/** What the settings screens show and change: 0 for the slowest, 7 for no delay at all. */
export const speedSetting = setting('pokerSpeed', 2, text => {
  const speed = parseInt(text, 10)
  return speed >= 0 && speed < STEPS.length ? speed : undefined
})

export const SKIPS_DEAL = 'A tap on the table skips the deal.'

/** Milliseconds from one action at the table to the next, by the speed setting; 0 shows everything at once. */
export function animationStep(unreadable = 1100): number {
  const stored = deviceStorage.get(speedSetting.key)
  if (!stored || stored === 'NaN') return 1100
  const speed = parseInt(stored, 10)
  return speed >= 0 ? STEPS[Math.min(speed, STEPS.length - 1)] : unreadable
}
