import { deviceStorage } from '../platform/device-storage'

const STEPS = [3000, 1400, 1100, 600, 450, 300, 200, 0]

/** Milliseconds from one action at the table to the next, by the speed setting; 0 shows everything at once. */
export function animationStep(unreadable = 1100): number {
  const stored = deviceStorage.get('pokerSpeed')
  if (!stored || stored === 'NaN') return 1100
  const speed = parseInt(stored, 10)
  return speed >= 0 ? STEPS[Math.min(speed, STEPS.length - 1)] : unreadable
}
