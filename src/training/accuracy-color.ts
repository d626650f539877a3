/** The lowest accuracies, in percent, that are good and fair. */
export interface AccuracyScale {
  good: number
  fair: number
}

/** For a player's decisions as a whole. */
export const DECISIONS: AccuracyScale = { good: 90, fair: 70 }

/** For the spots before the flop, which can be learned by heart. */
export const SPOTS: AccuracyScale = { good: 95, fair: 85 }

/** `percent` is a whole number, as it is shown. */
export function accuracyColor(percent: number, { good, fair }: AccuracyScale): string {
  if (percent >= good) return 'var(--brand-green-muted)'
  return percent >= fair ? 'var(--ion-color-warning)' : 'var(--brand-red)'
}
