/** Whether the player has asked his device for as little motion as possible. */
export const movesLess = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches
